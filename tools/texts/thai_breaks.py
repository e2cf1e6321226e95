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
WHOLE = """
ไหมพรม ของเล่น ของขวัญ เสื้อผ้า ลูกเจี๊ยบ ถุงเท้า ปลอกนิ้ว ไข่มุก อุ้งเท้า ฝีเข็ม ดาวน์โหลด เวอร์ชัน
เซิร์ฟเวอร์ เครือข่าย เป้าหมาย ดอกไม้ สี่เหลี่ยม เครื่องหมาย เซฟ กระดาน ช่วยเหลือ คืบหน้า เชื่อมต่อ
ผิดพลาด เรื่องราว กระดุม กระโดด กระดิก กระดาษ กระดิ่ง กรรมการ กรรไกร กระโปรง กระเป๋า กระพือ กระสอบ
กระป๋อง กรุ๋งกริ๋ง พวยกา กาน้ำชา แจ็กเกต ดินเนอร์ โค้ต ฮู้ด เพรตเซล มอส มาร์ชเมลโลว์ สน็อกเกิล เดซี่
เจอราเนียม โคลเวอร์ บีตรูต ทวีด อควาเรียม เฮร์ริง ล็อบสเตอร์ เบเรต์ คาร์ดิแกน สตรอว์เบอร์รี โปสการ์ด
ลาเวนเดอร์ โอเปรา สปอร์ต สก็อต คุกกี้ ริบบิ้น คัปเค้ก รูบาร์บ คัสตาร์ด มัสตาร์ด พลาสเตอร์ แซนด์วิช
เซอร์ไพรส์ แคตวอล์ก ลุค ดีล แฮช ธีม โชว์ โพสท่า เซลฟี่ สตูดิโอ เอฟเฟกต์ แคตตาล็อก แบบสอบถาม มาริมบา
กล็อกเคนชปีล ฮาร์ป เช็กชื่อ หน้ากาก เกียรติยศ เมษา ผ้าพันคอ เข็มหมุด เข็มถัก เข็มกลัด
ชุดสะสม ขากลับ รู้สึก ตัวช่วย โหวต ด่าน ตะกร้า กำแพง ลูกปัด คู่แข่ง กิ้งก่า แอ่งน้ำ โคมไฟ ออนไลน์
ลิงก์ เนกไท เกลี้ยกล่อม เขาวงกต พยักหน้า ร้านค้า น้ำชา สัตว์เลี้ยง ประจำวัน ประจำเดือน ประจำสัปดาห์ รายวัน
สีม่วง สีเขียว สีฟ้า สีแดง สีเหลือง หลากสี กะหล่ำปลี หอยทาก ดาวหาง กลางคืน ใบไม้ผลิ เสื้อกั๊ก กับข้าว ช้อนชา
ฝากล่อง ผู้ตรวจการ วันละ ช่างติ
""".split()

# A vowel or tone mark after it means that it was only the start of another word.
WHOLE_WORD = re.compile(f"({'|'.join(sorted(WHOLE, key=len, reverse=True))})(?![\u0e30-\u0e3a\u0e45-\u0e4e])")

# A line does not end after the first ones, nor before the last: they make one word with their neighbour.
HALVES = re.compile(f"(?<![^{BREAK}])(?:(ความ|การ|ผู้|นัก|น่า|ไม่){BREAK})|{BREAK}(กัน)(?![^{BREAK}])")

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
    parts = []
    # The dictionary sees only what lies between those words, or it would borrow letters from them.
    for index, part in enumerate(WHOLE_WORD.split(found[0])):
        if not part: continue
        ends = word_ends(part) - {len(part)} if index % 2 == 0 else set()
        parts.append("".join((BREAK if place in ends else "") + letter for place, letter in enumerate(part)))
    return HALVES.sub(r"\1\2", BREAK.join(parts))


for file in sorted(TEXTS.glob("*.xml")):
    plain = file.read_text(encoding="utf-8").replace(BREAK, "")
    file.write_text(re.sub("[\u0e00-\u0e7f]+", marked, plain), encoding="utf-8")
