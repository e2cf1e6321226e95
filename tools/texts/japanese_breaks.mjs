#!/usr/bin/env node
// Puts zero-width spaces between the phrases of the Japanese texts, so that no line ends within a word.
//
// Run it after writing Japanese; it can be run again at any time. It needs Node.js and once, in this folder:
// npm install --no-save budoux
import { readdirSync, readFileSync, writeFileSync } from 'node:fs';
import { loadDefaultJapaneseParser } from 'budoux';

const TEXTS = new URL('../../content/texts/Japanese/', import.meta.url);
const BREAK = '\u200b';

// Words of the game that the parser would cut in two, and those behind which it overlooks the end of a phrase.
const WHOLE = new RegExp(
  'となり|ふっくら|あひる|はさみ|かご|かたつむり|きのこ|めがね|じゅうたん|つくろい|もらおう|がえ|みやげ|こつこつ|' +
    'ねずみ|かえる|ゆで卵|ゆでた|つぎはぎ|たいへん|もう少し|四分の一|追い払|えんどう豆|こぬか雨|粉ひき|かれこれ|' +
    'いそがしい|いぬ|いくつ|さんぽ|買いもの|かぼちゃ|からし|がき|ばんそうこう|くつ下|たがい|たたみ|どろんこ|ながめ|' +
    'なるほど|ななめ|ぬいあわせ|ぬくぬく|はおりもの|ぱたぱた|ふたつ|ほうき星|ほどほど|ぽかぽか|もつれ|もうすぐ|' +
    'ゆるめ|よろこんで|よそ|何手でも|吸いこ|夜ふかし|夜ふけ|少しずつ|もみじ|日替わり|着ぐるみ|ちょうちょ|からまって|' +
    'えんぴつ|落として|転がす|見とどける|贈りもの|追いかけっこ|送りあって|支えあって|のど|効果音|うたた寝|全部のせ|かえる帽',
  'g',
);
const ENDS =
  /[、。！？：]|おしゃれ(?=週間|コンテスト)|を(?=\{)|\{\d\}[個匹羽枚玉着回](?=[ぁ-ん一-龠])|の(?=となり)|[ぁ-ん一-龠]{2}(?=[ァ-ヴ][ァ-ヴー]{3})/g;

// What a sentence would rather keep on one line, if that is no longer than a few signs.
const MOST_KEPT = 8;
const LEANS_ON_NEXT = /(の|同じ|もう|よく|一番|全部)$/;
const LEANS_ON_LAST = /^(もの|こと|とき|ところ|ため|ほう|ほど|はず|つもり|ふり|いい|ある|いる|なり)/;

// The parser knows names and numbers, but no placeholders.
const PLACEHOLDER = /%CAT_NAME%|\{\d\}/g;
const standIn = (placeholder) => (placeholder.startsWith('%') ? '猫' : '3').padEnd(placeholder.length, '\0');

const parser = loadDefaultJapaneseParser();

function marked(line) {
  const ends = new Set();
  const seen = line.replace(PLACEHOLDER, standIn);
  let read = '';
  const places = [...seen].flatMap((sign, place) => (sign === '\0' ? [] : ((read += sign), [place])));
  let length = 0;
  let last = '';
  for (const phrase of parser.parse(read)) {
    const isKept = line.includes('。') && (last + phrase).length <= MOST_KEPT &&
      (LEANS_ON_NEXT.test(last) || LEANS_ON_LAST.test(phrase));
    if (isKept) ends.delete(places[length]);
    last = isKept ? last + phrase : phrase;
    ends.add(places[(length += phrase.length)]);
  }
  for (const word of line.matchAll(WHOLE))
    for (let place = 1; place < word[0].length; place++) ends.delete(word.index + place);
  for (const end of line.matchAll(ENDS)) ends.add(end.index + end[0].length);
  return [...line]
    .map((sign, place) => (place > 0 && ends.has(place) && isAllowed(line[place - 1], sign) ? BREAK + sign : sign))
    .join('');
}

const isAllowed = (before, after) => !'（「『'.includes(before) && !'）」』、。！？：…'.includes(after);

for (const name of readdirSync(TEXTS)) {
  const file = new URL(name, TEXTS);
  const plain = readFileSync(file, 'utf8').replaceAll(BREAK, '');
  const whole = plain.replace(/(?<= text=")[^"]+/g, (text) => text.split(/(&\w+;|&#\d+;|#)/).map(marked).join(''));
  writeFileSync(file, whole);
}
