#!/usr/bin/env node
// Puts zero-width spaces between the phrases of the Japanese texts, so that no line ends within a word.
//
// Run it after writing Japanese; it can be run again at any time. It needs Node.js and once, in this folder:
// npm install --no-save budoux
import { readdirSync, readFileSync, writeFileSync } from 'node:fs';
import { loadDefaultJapaneseParser } from 'budoux';

const TEXTS = new URL('../../content/texts/Japanese/', import.meta.url);
const BREAK = '\u200b';

// What the parser would cut in two: placeholders and words of the game.
const WHOLE = new RegExp(
  '%CAT_NAME%|{.}|' +
    // Before the shorter words that they begin with.
    'かえる帽|かたつむり付き|いぬ派|はなれ|舞い降り|からまった|おばあさま|つくろいもの|編み上が|' +
    'となり|ふっくら|あひる|はさみ|かご|かたつむり|きのこ|めがね|じゅうたん|つくろい|もらおう|' +
    'がえ|みやげ|こつこつ|ねずみ|かえる|ゆで卵|ゆでた|つぎはぎ|たいへん|もう少し|四分の一|追い払|' +
    'えんどう豆|こぬか雨|粉ひき|かれこれ|いそがしい|いぬ|いくつ|さんぽ|買いもの|かぼちゃ|からし|' +
    'がき|ばんそうこう|くつ下|たがい|たたみ|どろんこ|ながめ|なるほど|ななめ|ぬいあわせ|ぬくぬく|' +
    'はおりもの|ぱたぱた|ふたつ|ほうき星|ほどほど|ぽかぽか|もつれ|もうすぐ|ゆるめ|よろこんで|よそ|' +
    '何手でも|吸いこ|夜ふかし|夜ふけ|少しずつ|もみじ|日替わり|着ぐるみ|ちょうちょ|からまって|' +
    'えんぴつ|落として|転がす|見とどける|贈りもの|追いかけっこ|送りあって|支えあって|のど|効果音|' +
    'うたた寝|いびき|ビーズの壁|たんす|ぽろり|全部のせ|ニット帽|同じもの|いつもどおり|結び目|' +
    '絵はがき|一番乗り|見た目|見方によって|かがまない|かたむき|やる気|段々畑|もう一度|わが家|売り切れ|購入|' +
    'やって来|たった今|二度はかり|手がはなせ|仕立て直し|ふだん着|とってお|水たまり帽|手数切れ|しいそう|ずみ|余ったぶん|' +
    'くれたぶん|新しいレベル|新しい星|公平な審査員|さっと再起動|おしゃれ度が上がり|L字かT字|' +
    'みんな同じ方を向いて|見た人は|光る帽子|赤い手ぶくろ|むだがありません|聞いてもむだ|フードはひとつ|' +
    '棚にもよく似合います|今は帽子の住まい|洗濯かごをもらって|今はそこに住んでいます|' +
    '糸が台所に届き|座る係',
  'g',
);

// Where it overlooks the end of a phrase.
const ENDS = new RegExp(
  '[！？]　?|[、。：]|{.}(?:[個匹羽枚玉着回]|巻き)(?=[ぁ-んァ-ヴ一-龠])(?![のでがをはにと中])|[ぁ-ん](?={)|の(?=となり)|' +
    'ぶんの(?=お礼)|(プレゼント|虹色ピース|ビーズの壁)(?={)|おしゃれ(?=週間|コンテスト)|' +
    '[ぁ-ん一-龠]{2}(?<!蝶)(?=[ァ-ヴ][ァ-ヴー]{3})|' +
    '.(?=マフラー|バンダナ|ジャケット|シュノーケル|ばんそうこう|えんぴつ|ちょうちょ|かぼちゃ帽|蝶ネクタイ)',
  'g',
);

// What a sentence would rather keep on one line, if that is no longer than a few signs.
const MOST_KEPT = 9;
const LEANS_ON_NEXT = /(の|同じ|もう|よく|一番|全部)$/;
const LEANS_ON_LAST = /^(もの|こと|とき|ところ|ため|ほう|ほど|はず|つもり|ふり|いい|ある|いる|なり)/;

const NEVER_LAST = '（「『';
const NEVER_FIRST = '　）」』、。！？：…';

const parser = loadDefaultJapaneseParser();

function phrasesOf(line) {
  const phrases = [];
  for (const phrase of parser.parse(line)) {
    const last = phrases.pop() ?? '';
    const leans = LEANS_ON_NEXT.test(last) || LEANS_ON_LAST.test(phrase);
    if (leans && line.includes('。') && (last + phrase).length <= MOST_KEPT) phrases.push(last + phrase);
    else phrases.push(last, phrase);
  }
  return phrases;
}

function marked(line) {
  const ends = new Set();
  let end = 0;
  for (const phrase of phrasesOf(line)) ends.add((end += phrase.length));
  for (const word of line.matchAll(WHOLE))
    for (let inside = 1; inside < word[0].length; inside++) ends.delete(word.index + inside);
  for (const overlooked of line.matchAll(ENDS)) ends.add(overlooked.index + overlooked[0].length);

  const isBreak = (sign, at) =>
    at > 0 && ends.has(at) && !NEVER_LAST.includes(line[at - 1]) && !NEVER_FIRST.includes(sign);
  return line.replace(/./gs, (sign, at) => (isBreak(sign, at) ? BREAK + sign : sign));
}

for (const name of readdirSync(TEXTS)) {
  const file = new URL(name, TEXTS);
  const plain = readFileSync(file, 'utf8').replaceAll(BREAK, '');
  const texts = /(?<= text=")[^"]+/g;
  // Line feeds and other marks stand between the lines to look at.
  writeFileSync(file, plain.replace(texts, (text) => text.split(/(&#?\w+;|#)/).map(marked).join('')));
}
