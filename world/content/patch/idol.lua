-- The first patch. The data server signs it, and the client runs it before any other script.
print('the first patch of the demo world has run')
