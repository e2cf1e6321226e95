#!/usr/bin/env python3
"""Puts zero-width spaces between the words of the Thai texts, so that lines end where words do.

Run it after writing Thai; it can be run again at any time. It sets all of them anew: what a line mustn't part stands
in WHOLE, not in the texts. The words come from the dictionary of the system's ICU library, which .NET needs on Linux
anyway.
"""
import ctypes
import ctypes.util
import pathlib
import re

TEXTS = pathlib.Path(__file__).resolve().parents[2] / "content" / "texts" / "Thai"
BREAK = "\u200b"
LINE_BREAKS = 2

# Words of the game that the dictionary would cut in two, or in the wrong place, and what reads badly over two lines.
WHOLE = """
ไหมพรม ของเล่น ของขวัญ เสื้อผ้า ลูกเจี๊ยบ ถุงเท้า ปลอกนิ้ว ไข่มุก อุ้งเท้า ฝีเข็ม ดาวน์โหลด เวอร์ชัน
เซิร์ฟเวอร์ เครือข่าย เป้าหมาย ดอกไม้ สี่เหลี่ยม เครื่องหมาย เซฟ กระดาน ช่วยเหลือ คืบหน้า เชื่อมต่อ
ผิดพลาด เรื่องราว กระดุม กระโดด กระดิก กระดาษ กระดิ่ง กรรมการ กรรไกร กระโปรง กระเป๋า กระพือ กระสอบ
กระป๋อง กรุ๋งกริ๋ง พวยกา กาน้ำชา แจ็กเกต ดินเนอร์ โค้ต ฮู้ด เพรตเซล มอส มาร์ชเมลโลว์ สน็อกเกิล เดซี่
เจอราเนียม โคลเวอร์ บีตรูต ทวีด อควาเรียม เฮร์ริง ล็อบสเตอร์ เบเรต์ คาร์ดิแกน สตรอว์เบอร์รี โปสการ์ด
ลาเวนเดอร์ โอเปรา สปอร์ต สก็อต คุกกี้ ริบบิ้น คัปเค้ก รูบาร์บ คัสตาร์ด มัสตาร์ด พลาสเตอร์ แซนด์วิช
เซอร์ไพรส์ แคตวอล์ก ลุค ดีล แฮช ธีม โชว์ โพสท่า เซลฟี่ สตูดิโอ เอฟเฟกต์ แคตตาล็อก แบบสอบถาม มาริมบา
กล็อกเคนชปีล ฮาร์ป เช็กชื่อ หน้ากาก เกียรติยศ เมษา ผ้าพันคอ เข็มหมุด เข็มถัก เข็มกลัด
หมอน ทีละ อย่างละ ชุดสะสม ขากลับ รู้สึก ตัวช่วย โหวต ด่าน ตะกร้า กำแพง ลูกปัด คู่แข่ง กิ้งก่า แอ่งน้ำ โคมไฟ ออนไลน์
ลิงก์ เนกไท เกลี้ยกล่อม เขาวงกต พยักหน้า ร้านค้า น้ำชา สัตว์เลี้ยง ประจำวัน ประจำเดือน ประจำสัปดาห์ รายวัน
สีม่วง สีเขียว สีฟ้า สีแดง สีเหลือง หลากสี กะหล่ำปลี หอยทาก ดาวหาง กลางคืน ใบไม้ผลิ เสื้อกั๊ก กับข้าว ช้อนชา
ฝากล่อง ผู้ตรวจการ วันละ ช่างติ
โชคดี คำตอบ คำพูด คำสั่ง คำใบ้ ตัวเอง ตัวอื่น คนอื่น ที่อื่น ที่นี่ เล็กน้อย นิดหน่อย นิดเดียว ทีเดียว แป๊บเดียว
ครู่เดียว สักครู่ พรุ่งนี้ ตอนนี้ ตอนนั้น ตอนแรก ป่านนี้ วันนี้ วันหยุด วันเกิด วันอาทิตย์ วันอังคาร วันศุกร์
กลางวัน เที่ยงวัน เที่ยงคืน มื้อเช้า มื้อเที่ยง มื้อเย็น มื้อค่ำ ยามเช้า ยามค่ำ ยามเย็น หน้าหนาว หน้าร้อน
ตรงกลาง ตรงนี้ ตรงไหน ตรงเวลา ข้างใน ข้างใต้ ข้างล่าง ข้างหน้า ข้างหลัง ค่อนข้าง เดินทาง เส้นทาง ทางลาด
ทางม้าลาย เดินเล่น เริ่มต้น สิ้นสุด ถัดไป ต่อไป ต่อมา ตลอดกาล ตลอดไป ตลอดเวลา ทั้งนั้น ทั้งหลาย ทุกอย่าง บางคน
บางตัว บางอย่าง นั่นแหละ นี่แหละ อะไรก็ได้ เช่นเดียวกับ เพื่อนบ้าน ผลไม้ ผลงาน งานฝีมือ งานเลี้ยง บัตรเชิญ
ลิ้นชัก ชั้นวาง ส่งเสียง เครื่องประดับ สร้อยคอ รับผิดชอบ ตรวจทาน ตรวจสอบ ก้างปลา ตกปลา ตกยุค ผิดหวัง ลึกซึ้ง
ผ้าขนหนู ผ้าเช็ดปาก ผ้าม่าน ผ้าคลุม ผ้าปู ผ้าโพก ซักผ้า ซ่อมผ้า เย็บผ้า เย็บปัก พุ่มไม้ ต้นไม้ ดอกไม้ไฟ รายชื่อ
รูปถ่าย รูปทรง ร้องเรียน ลูกอม ลูกเรือ ลูกโอ๊ก ลูกพรุน สถานที่ สายวัด สีน้ำตาล สีเทียน ส่วนตัว ส่วนแบ่ง ส่วนใหญ่
หูกระต่าย เก็บเกี่ยว เต่าทอง เตาอบ เปลี่ยนใจ ตัดสินใจ เรืองแสง เสพติด เสือดาว เหลือเกิน ใบอนุญาต เสียเปล่า
เห็นด้วย มองเห็น จับคู่ ตาเดิน แต่งตัว แต่งกาย เตรียมตัว ตัวอักษร ตั้งค่า ทำความสะอาด ทำความเคารพ อาบน้ำ ว่ายน้ำ
ดำน้ำ น้ำมะนาว ถุงน้ำร้อน ข้อเสนอ คัดลอก คณะกรรมการ คุณยาย ค่าขนม ค่าเช่า จัดเรียง จี๊ดจ๊าด ครืดคราด หอดูดาว
ดีกว่า พอดี นำโชค นางนวล นายสถานี อาหารเย็น อีกครั้ง ยุ้งฟาง เป็นธรรม แตงโม เลื่อนหิมะ เสื้อยืด เสื้อคลุม
แขนเสื้อ แปลว่า โค้งคำนับ โรงโม่ โรงละคร ไข่ดาว เขียวขจี สมเหตุสมผล อดนอน ร่มเงา รอยเท้า สมบูรณ์แบบ หมอนปักเข็ม
หน้าเว็บ ยอมแพ้ ยอดนิยม ลดราคา พกพา วงดนตรี ราชสำนัก ฉากหลัง ตามสบาย เสื้อถัก หมวกถัก แต่ละครั้ง
ผีเสื้อกลางคืน เสื้อโค้ต แถวเดียว ใบเดียว ชิ้นเล็ก
คอลเลกชัน บันดานา หมวกบีนนี่ แพ็ก รีสตาร์ต เดรส แค็ตตาล็อก แปร๊ด ลุคใหม่ ชุดทำงาน ชิ้นงาน บ้านใหม่ หลุดมือ ยอดเยี่ยม เหล่านี้ ชนะรวด ถักเอง หายาก
เส้นใหม่ หลังตู้ หนึ่งเพลง พวกเดียวกัน ตู้ไหมพรม เข้ากับ ก็นั่งทับ อะไรสักอย่าง เต็มไปหมด โดยไม่ต้อง
เพื่อเก็บปลาทอง ให้มากกว่า สูงสุดห้าชิ้น ให้ครบ ดิสก์อาจเต็ม นี่ค่าตบหมอน นี่ค่ากระดุม มีใบที่สอง เก็บเศษ
ข้างเดียวเสมอ กันหมด เดียวกันหมด แขนเสื้อเสมอ เหลือไหมไว้ นานแล้ว พร้อมขุดแล้ว นี่คือราคายุติธรรม อยู่ห่าง
ความพยายามดี แค่ต้องเชิญ เป็นตัว กระดุมไม่ครบ สามด่านติดกัน สิบด่านติดกัน นี่คือเงิน เห็นตรงกับ
ลูกเรือแล้ว มุมอุ่น ช้อนสองคัน นานเป็นนาที ไม่ได้นับหรอก ร่วมประกวด ตัวที่สอง ป้อนปลา มาช่วย
""".split()

# A vowel or tone mark after it means that it was only the start of another word.
WHOLE_WORD = re.compile(f"({'|'.join(sorted(WHOLE, key=len, reverse=True))})(?![\u0e30-\u0e3a\u0e45-\u0e4e])")

# A line does not end after the first ones, nor before the last: they belong to their neighbour.
FIRST = "ความ|การ|ผู้|นัก|น่า|ไม่|จะ|ใน|ที่|ทุก|สัก|และ|แต่|หรือ|สอง|สาม|สี่|ห้า|หก"
LAST = "กัน|เลย"
HALVES = re.compile(f"(?<![^{BREAK}])(?:({FIRST}){BREAK})|{BREAK}({LAST})(?![^{BREAK}])")

# A number stays on the line of what it counts.
COUNTED = re.compile("(?<=}) (?=(?:ชิ้น|ครั้ง|ตัว|ใบ|ม้วน|ดวง|เหรียญ|ด่าน|เม็ด|ดอก|กล่อง|แถว|เพชร|ลุค|ฟอง|ผืน|ตา|คะแนน|"
                     "อัน|อย่าง|วินาที|รูป|นาที)(?!ละ|[\u0e30-\u0e3a\u0e45-\u0e4e]))")
FIXED_SPACE = "\u00a0"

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
    plain = COUNTED.sub(FIXED_SPACE, file.read_text(encoding="utf-8").replace(BREAK, ""))
    file.write_text(re.sub("[\u0e00-\u0e7f]+", marked, plain), encoding="utf-8")
