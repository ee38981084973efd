"""Makes the sound of the songs and of the background music, one step for each."""
import made

import dsp
import mixing
import songs

STEPS = ["neon_tide", "paper_lanterns", "midnight_arcade", "velvet_skyline", "firefly_express", "sugar_static", "no_way_back",
         "harbour_lights", "first_steps", "bgm_promenade", "bgm_canal", "bgm_boardwalk", "bgm_city", "login", "creatrole"]
BACKGROUND_LOUDNESS = -19

if __name__ == "__main__":
    song = songs.BY_NAME[made.STEP]
    if song in songs.LOOPS:
        dsp.write_ogg(made.builtin(f"Music/{song.name}.ogg"), mixing.render_loop(song, BACKGROUND_LOUDNESS))
    else:
        loudness = BACKGROUND_LOUDNESS if song in songs.BACKGROUND_SONGS else mixing.LOUDNESS
        dsp.write_ogg(made.path(f"audio_music/{song.name}.ogg"), mixing.render(song, loudness))
