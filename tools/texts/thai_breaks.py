#!/usr/bin/env python3
"""Puts zero-width spaces between the words of the Thai texts, so that lines end where words do.

Run it after writing Thai; it can be run again at any time. The words come from the dictionary of the system's ICU
library, which .NET needs on Linux anyway.
"""
import ctypes
import ctypes.util
import pathlib
import re

TEXTS = pathlib.Path(__file__).resolve().parents[2] / "content" / "texts" / "Thai"
BREAK = "\u200b"
LINE_BREAKS = 2

# Words of the game that the dictionary would cut in two, or in the wrong place.
WHOLE = ["ไหมพรม", "ของเล่น", "ของขวัญ", "เสื้อผ้า", "ลูกเจี๊ยบ", "ถุงเท้า", "ปลอกนิ้ว", "ไข่มุก", "อุ้งเท้า", "ฝีเข็ม",
         "ดาวน์โหลด", "เวอร์ชัน", "เซิร์ฟเวอร์", "เครือข่าย", "เป้าหมาย", "ดอกไม้", "สี่เหลี่ยม", "เครื่องหมาย", "เซฟ",
         "กระดาน", "ช่วยเหลือ", "คืบหน้า", "เชื่อมต่อ", "ผิดพลาด", "เรื่องราว"]

library = ctypes.util.find_library("icuuc")
icu = ctypes.CDLL(library)


def call(name, result, *arguments):
    # ICU's functions carry its major version in their names.
    function = getattr(icu, f"{name}_{re.search(r'[0-9]+', library)[0]}")
    function.restype = result
    return function(*arguments)


def word_ends(run):
    text = ctypes.create_string_buffer(run.encode("utf-16-le"))
    status = ctypes.c_int()
    words = ctypes.c_void_p(
        call("ubrk_open", ctypes.c_void_p, LINE_BREAKS, b"th", text, len(run), ctypes.byref(status)))
    ends = set(iter(lambda: call("ubrk_next", ctypes.c_int, words), -1))
    call("ubrk_close", None, words)
    return ends


def marked(found):
    run = found[0]
    ends = word_ends(run) - {len(run)}
    for word in re.finditer("|".join(WHOLE), run):
        ends -= set(range(word.start() + 1, word.end()))
        ends |= {word.start()} - {0}
    return "".join((BREAK if place in ends else "") + letter for place, letter in enumerate(run))


for file in sorted(TEXTS.glob("*.xml")):
    plain = file.read_text(encoding="utf-8").replace(BREAK, "")
    file.write_text(re.sub("[\u0e00-\u0e7f]+", marked, plain), encoding="utf-8")
