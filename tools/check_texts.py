#!/usr/bin/python3
"""check_texts.py BUILD_FOLDER: checks that every text has both languages with the same places for values, that no key has two
different texts, and that every literal key in client/ has a text."""
import pathlib
import re
import sys

ROOT = pathlib.Path(__file__).resolve().parents[1]
LANGUAGES = ("English", "Chinese")
LITERAL = r'"((?:[^"\\\n]|\\.)*)"'
INLINE_TEXT = r"[^|]*\|[^|]*[^\x00-\x7f][^|]*"  # English|Chinese
LOSES_VALUE = "shows a value, such as {0}, in one language only"
TAKES_OWN_VALUE = {"Goods_Discount"}  # These tell a different number in each language.
TAKES_KEY = r"(?:Localization::Get|SetKey|TellKey|ShowMessageTipsById|\bLocalise)\("


def loses_value(texts):
    return len({frozenset(re.findall(r"\{\d+", text)) for text in texts}) > 1


def read_tables(build, faults):
    known = {}
    for path in sorted([*build.glob("world/content/text/**/*.txt"), build / "content/builtin/Config/start_texts.txt"]):
        header, *rows = [line.split("\t") for line in path.read_text().split("\n")]
        for number, cells in enumerate(rows, 2):
            texts = dict(zip(header, cells))
            place = f"{path.relative_to(build)}:{number}"
            first_texts, first_place = known.setdefault(cells[0], (texts, place))
            if cells[0] and texts != first_texts:
                faults.append(f"{place}: '{cells[0]}' has another text in {first_place}")
            missing = [f"{place}: '{cells[0]}' has no {language} text" for language in LANGUAGES if cells[0] and not texts.get(language)]
            faults += missing
            if cells != [""] and not missing and cells[0] not in TAKES_OWN_VALUE and loses_value(texts[language] for language in LANGUAGES):
                faults.append(f"{place}: '{cells[0]}' {LOSES_VALUE}")
    return known


def first_argument(text, start):
    depth = 0
    for token in re.compile(LITERAL + r"|[(){}\[\],]").finditer(text, start):
        depth += (token[0] in "({[") - (token[0] in ")}]")
        if depth < 0 or (depth == 0 and token[0] == ","):
            return text[start:token.start()]
    return ""


def keys_in(text):
    """The literals and named constants that stand as a key by themselves, among choices or as a branch of ?:, with their offsets."""
    constants = dict(re.findall(r"\b(k[A-Z]\w*)(?:\[\])? = " + LITERAL + ";", text))
    key = rf"\s*(?:{LITERAL}|(k[A-Z]\w*))\s*"
    for calls, pattern in ((TAKES_KEY, rf"(?:^|[?:]\s){key}(?=$|:\s)"), (r"\bRefused\(", rf",{key}(?=\}}|,\s*[\w:]*Tell::)"),
                           (r"\bSetChoices\(", rf"[{{,]{key}(?=[,}}])")):
        for call in re.finditer(calls, text):
            for literal, name in re.findall(pattern, first_argument(text, call.end())):
                if literal or name in constants:
                    yield (literal or constants[name]).replace('\\"', '"').replace("\\\\", "\\"), call.start()


def faults_of_inline_texts():
    """Checks the texts that layouts and tables bring along in both languages."""
    for path in sorted([*ROOT.glob("content/**/*.xml"), *ROOT.glob("world/content/**/*.xml"), *ROOT.glob("world/content/config/**/*.txt")]):
        for found in re.finditer(r'[^"\t\n]+', path.read_text()):
            if re.fullmatch(INLINE_TEXT, found[0]) and loses_value(found[0].split("|")):
                yield f"{path.relative_to(ROOT)}:{found.string.count(chr(10), 0, found.start()) + 1}: '{found[0]}' {LOSES_VALUE}"


def main(build):
    faults = [*faults_of_inline_texts()]
    known = read_tables(build, faults)
    for path in sorted([*ROOT.glob("client/**/*.cpp"), *ROOT.glob("client/**/*.h")]):
        text = re.sub(r"(?m)^\s*?///?.*$", lambda comment: "\n" * comment[0].count("\n"), path.read_text())
        for key, offset in keys_in(text):
            if not key or key in known:
                continue
            is_inline = re.fullmatch(INLINE_TEXT, key)
            if not is_inline or loses_value(key.split("|")):
                fault = LOSES_VALUE if is_inline else "has no text"
                faults.append(f"{path.relative_to(ROOT)}:{text.count(chr(10), 0, offset) + 1}: the key '{key}' {fault}")
    return "\n".join(faults) or 0


if __name__ == "__main__":
    sys.exit(main(pathlib.Path(sys.argv[1])))
