/** A forum's discussions, one a line: who wrote | title | tags | text. */
export const discussions: Record<string, string> = {
  vegetables: `
mara|What did you harvest first this year?|harvest|Mine was a single radish, and I have shown it to everyone I know. Let's collect them all here. Small counts, crooked counts, half eaten by something counts double.
samuel|Rotation for people who only have four beds|planning,beginners|The books assume you own a farm. Here is the four-bed version I have used for twenty years: hungry things first, then beans, then roots, then whatever the compost demands. What would you change?
emily|Courgettes: how many plants is too many?|courgette|I have three. My neighbours have stopped answering the door.
ingrid|Sowing by daylight instead of by month|north,planning|Up here the calendar on the seed packet is fiction. I sow when the day is twelve hours long and it works every year. Does anyone further south do the same?
noah|My lettuce bolted while I was at work|lettuce,beginners|It was fine at breakfast. At six it was a tree. Is there anything I can do with it besides apologise?
isaac|Kale that survives the dry season|kale,dry climate|Ours gets no rain from June to September. Walking-stick kale under banana leaves is the only one that made it. I mulch a hand deep and water at night.
daniel|Cold frames: when do you open yours?|cold frame|I open at 12 °C and close when I remember. Last week I remembered at midnight, in my pyjamas.
peter|A bed that is three hours of sun and five of excuses|shade|Chard, parsley, sorrel and rhubarb all do well there. Anything with fruit sulks. What else has worked for you?`,
  tomatoes: `
tomas|Peppers that ripen before the frost|peppers,varieties|After eleven summers my short list is: Padrón, Hungarian wax, and a no-name from my aunt. The big bells are beautiful and always three weeks late.
sofia|The tomato that makes the best sauce, settled once and for all|tomatoes,sauce|San Marzano. Thank you for coming. (Fine, tell me yours, but bring a spoon.)
mara|Blossom end rot on a balcony, again|tomatoes,balcony|Same pots, same soil, and every first truss has a black bottom. I water when I get home. Is that the mistake?
andrei|Greenhouse at 41 °C, what now?|greenhouse|Both doors open, shade cloth on, floor wet. The cucumbers are delighted. The tomatoes look at me like I started this.
grace|Overwintering chillies indoors|peppers|I cut three plants down to a fork, washed the roots and put them on the stairs. Two are budding already. It feels like cheating.
victor|Do you really pinch out the side shoots?|tomatoes|I stopped two years ago to see what happens. What happens is a jungle with slightly smaller tomatoes and a much calmer gardener.`,
  roots: `
sara|Potatoes in straw: two years of notes|potatoes,mulch|Year one: mice. Year two: potatoes, and fewer mice. The difference was a layer of elderberry twigs at the bottom.
yuki|Carrots under the snow|carrots,winter|We leave them in the ground until February. They turn so sweet that my son thinks I add sugar.
emeka|Yam mounds: how high do you build?|yam|My uncle says knee, my father says hip. I compromise and get told off by both.
jack|Garlic planted, now the long wait|garlic|Four hundred cloves, six varieties and one aching back. See you all in summer.`,
  beans: `
marta|212 beans and what they taught me|beans,seed saving|People ask which one to start with. Take a climbing bean from the place you live. It already knows your weather. Then save ten pods from the best plant and you have begun a collection, sorry.
samuel|Peas in gutters|peas,sowing|Sow them in a piece of roof gutter in the shed, then slide the whole row into a trench. It takes ten seconds and you will feel like a magician.
ravi|Yard-long beans on the ninth floor|beans,balcony|They reached the tenth. The neighbour upstairs has started picking. We now have an agreement and a recipe.`,
  soil: `
julia|What your soil smells like, and what it means|soil|Sweet and earthy: good, living soil. Sour: too wet, too little air. Nothing at all: it needs compost and company. Take a handful today and tell me what you get.
jonas|Heavy clay: what actually helped|clay,soil|Sand did not. Gypsum did not. Five autumns of leaves did. I wish someone had told me to stop digging earlier, so I am telling you.
lena|Compost that never gets warm|compost|It is a cubic metre, half green and half brown, and as cold as my bathroom. Do I add coffee, patience, or a match?
amina|Does anyone compost citrus peel?|compost|Every book says no. My grandmother said yes and had the best garden on the street.
ravi|A worm box in a flat, after one year|worms,balcony|No smell, no escape, about two litres of black gold a month. The only victim was a peach that I put in whole.
theo|Stop digging for one season. What happened?|no dig|Fewer weeds, more worms, better back. The one thing that got worse is my excuse for being outside.
paul|Is this mould or a mushroom, and should I worry?|beginners|White threads through the whole bed under the wood chips. It looks like lace. I have not slept.
george|Sand that water runs straight through|sand,dry climate|Clay powder and compost, every year, forever. After eight years the hose stays off one day longer.`,
  fruit: `
hiroshi|Pruning apples: ask me anything|apples,pruning|My family has grown apples for three generations. The most common mistake is fear. The second most common is a ladder. I answer in the evenings after work.
elif|Figs that drop before they are ripe|figs|Half the crop falls in July, still green. The tree is eight years old and gets water twice a week.
adrian|Choosing the twelfth tree|orchard|There is room for exactly one more. Quince or medlar? My wife says neither. My wife also says she is not reading this.
henry|An apple that nobody can name|apples,old varieties|It was here before my grandfather. Yellow with a red shoulder, ripe in late September, tastes of pear and keeps until March. Pictures tomorrow if the light is good.
mina|Mandarins in a windy garden|citrus,wind|Stone walls, waist high, with gaps. A closed wall makes the wind worse. It took my parents ten years to learn that and me ten seconds to read it on their faces.
ana|Bananas as a hedge|banana|They are a hedge, a windbreak and breakfast. They also walk. Leave a metre more than you think.
ingrid|Currants, gooseberries and a moose|berries,north|The net works against birds. I am open to suggestions regarding the moose.
nora|Blueberries love my terrible soil|berries,acid soil|Sour, wet, full of peat. Everything else dies of it. I have finally found my plant.`,
  flowers: `
freya|Ten plants that feed bees from March to November|pollinators|Crocus, willow, dead-nettle, fruit trees, phacelia, thyme, lavender, borage, aster, ivy. If you plant only one, plant the ivy. Nobody else feeds them that late.
chloe|Dahlias: leave them in or dig them up?|dahlia|I dig, label, store, lose the labels, and every May is a surprise party.
farah|The rose that survives my summer|roses,heat|Forty-five degrees, dry wind, and it blooms twice. It came without a name from a bus station kiosk.
zanele|Plants the sunbirds actually visit|birds,native plants|Wild dagga, red-hot poker and coral tree. They ignore the feeder completely. I respect that.
victor|An old rose needs a new home|roses|My neighbour's garden is being paved. There is a rose there, older than both of us. When and how do I move it?
fatima|Drying petals without losing the scent|roses|Shade, moving air, one single layer, and turn them by hand in the evening. Sun takes the perfume first and the colour after.`,
  bees: `
rosa|First swarm of the year, on a traffic light|swarm|The police stopped the cars, an old man brought me a chair, and the bees moved into the box in twenty minutes. Best Tuesday in years.
hannah|How much honey do you leave them?|winter,honey|I leave fifteen kilos a hive up here in the hills and sleep well. My grandfather left twelve and did not.
luca|A hive you can lift with a bad back|building|Half-depth boxes, all the same size. The drawings are in the documents. One box full of honey weighs as much as my dog.
stefan|Thyme honey at 1,400 metres|honey|It sets like butter and tastes like a hot stone. Forty jars this year, twelve left.`,
  balcony: `
mara|North-facing balcony: what grew and what gave up|shade,balcony|Grew: mint, parsley, chard, ferns, one heroic tomato. Gave up: basil, lavender, and me, briefly, in June.
lily|A lotus in a bucket|water plants|Sixty litres, clay at the bottom, and more sun than you think you have. It opened this morning at six. I was late for work and I am not sorry.
camila|Watering sixteen pots while on holiday|watering|Clay cones worked. Upside-down bottles worked for two days. My brother did not work at all.
clara|How much weight can a balcony carry?|building,safety|Please ask before you build. Wet soil is heavier than you think: a full planter of one metre is about 120 kilos. Mine is against the wall now and I sleep better.
miriam|Window boxes in November|winter|Heather, ivy, violas, and small white pumpkins for courage.
ben|Raised beds on top of a car park|community garden|It took one letter, four meetings and a very patient caretaker. Now there are eleven beds and a waiting list. I am happy to share the letter.
ravi|Wind on the ninth floor|wind,balcony|Everything taller than my knee is tied to something. The net on the railing halved the damage and the view is still there.
noah|One sunny windowsill. Herbs or chillies?|beginners|There is room for four pots. Please decide for me, I have been standing in the shop for half an hour.`,
  pests: `
noah|One hundred slugs|slugs,beginners|I counted. What do you do that does not end in a moral crisis?
aoife|Wind is a pest too|wind|It took the fleece, the hoops and one glove. I found the glove on Thursday, on the other side of the lough.
jonas|Aphids: do nothing for ten days|aphids|I know it is hard. On day six the ladybirds arrive. On day ten you will wonder what the fuss was about.
emily|A fox sleeps in my cold frame|wildlife|He leaves at seven and has not touched the lettuce. I have started knocking.
omar|Whitefly on a roof garden|whitefly|Yellow cards for the count, soap for the leaves, basil between the rows. In that order and every week.
oliver|Possums and the last plum|wildlife|There were forty plums. There is one plum. He is sitting next to it.
nadia|Late frost tonight, what are you covering?|frost|Everything with a flower on it. Old curtains, buckets, the good tablecloth. Good luck to all of you.
sara|Voles again|voles|The potatoes have tunnels and the tunnels have exits. At this point it is public transport.`,
  swap: `
marta|How this swap works|rules|Write what you have, what you would like, and where you are. Post only seeds you saved yourself or that may be passed on. Label with the name and the year. Send an extra handful to someone who is new.
amina|Have: mulukhiyah. Wish: cold-hardy okra|have,wish|Saved last autumn, about thirty envelopes. They want it warm, so sow late and be generous with water.
henry|Have: the family broad bean|have,beans|Three generations in Cork. Tall, early, and not fond of being called a fava.
diego|Chiles de mi abuelo, para quien los cuide|have,peppers|Pasilla oaxaqueño, ahumado después. Tengo veinte sobres. Solo pido una foto de la primera flor.
emily|Wish: a sweet pea that actually smells|wish,flowers|Mine are gorgeous and smell of nothing. I can offer purple sprouting broccoli and sympathy.
leila|زعتر بري من الجبل|have,herbs|جمعت البذور في نهاية الصيف. تحب الشمس والأرض الفقيرة. أرسلها لمن يحتاجها.
priya|Have: snake gourd. Warning: it is enthusiastic|have|It covers a wall in six weeks. Please do not plant it near sleeping relatives.
oliver|Swapping between hemispheres|questions|My autumn is your spring. If we swap now, somebody always sows fresh. Who is in?`,
  kitchen: `
nadia|Forty jars of ajvar: the plan for Saturday|preserving,peppers|Twenty kilos of peppers, two grills, one argument about garlic. The recipe is below. Start at eight or you will be peeling at midnight.
grace|Kimchi from your own garden, step by step|fermenting|Salt the cabbage the evening before, and taste the paste before the cabbage meets it. If it makes you cough, it is ready.
sofia|Too much basil is not a problem|herbs,sauce|Pesto in small jars, a thin layer of oil on top, no cheese until you open it. Keeps until spring if you hide it.
yuki|大根の漬物、三日で食べられます|fermenting|塩、昆布、柚子の皮だけ。重しは少し重すぎるくらいがちょうどいいです。
maya|What to do with nine aubergines|recipes|Burn them. Properly, on the flame, until they collapse. Everything good starts there.
aisha|نعناع مجفف بطريقة جدتي|herbs|في الظل، على قماش قطني، وبعيدًا عن المطبخ. يبقى لونه أخضر طوال الشتاء.
eleni|Wild greens, a short list for beginners|foraging|Dandelion, chicory, amaranth, mallow. Boil, oil, lemon. If you are not sure what it is, it is not dinner.
diego|Mole needs time, and so do the chiles|recipes,peppers|We toast them one by one. My mother can hear from the next room when one is too dark.`,
  building: `
daniel|A cold frame from two old windows|building,cold frame|One afternoon, eleven screws, no measuring. The plan is in the documents. If your windows are of different sizes, call it a design.
luca|Which wood lasts without paint?|wood|Larch ten years, oak fifteen, robinia longer than you. Whatever you take, keep its feet dry.
peter|Sharpening a hoe takes two minutes|tools|A flat file, away from you, at the angle it already has. The first weed you meet afterwards will tell you the rest.
andrei|The bus stop is now a greenhouse|greenhouse|The city was going to scrap it. It has a bench, a roof and excellent light, and the number 14 no longer stops here.
lena|Regentonne läuft über, Beet bleibt trocken|water|Am Ende half ein alter Gartenschlauch und ein Gefälle von zwei Zentimetern. Fotos folgen.
emeka|One tool for everything|tools|A cutlass. You may keep your sheds.`,
  german: `
lena|Wer kommt zum Saatgutfest?|treffen,leipzig|Am ersten Samstag im Monat, zehn Uhr, am Eingang bei den Linden. Ich bringe Bohnen, Tüten und eine Thermoskanne mit.
ben|Darf man auf dem Parkdeck gärtnern?|recht|Man darf, wenn man fragt. Statik, Brandschutz, Wasser: In dieser Reihenfolge. Den Brief an die Verwaltung habe ich bei den Dokumenten abgelegt.
julia|Bodenprobe richtig nehmen|boden|Zwanzig Einstiche, ein Eimer, gut mischen, ein halbes Pfund ins Labor. Und bitte nicht die Stelle neben dem Kompost nehmen, die ist immer besser als der Rest.
hannah|Wespennest im Bienenkasten|bienen|Es war leer, zum Glück. Aber mein Herz hat kurz ausgesetzt.
paul|Ich habe einen Spaten und viele Fragen|anfang|Erste Frage: Wohin mit dem Spaten?
clara|Tomaten auf dem Fensterbrett vorziehen, ab wann?|tomaten|Meine Mutter sagt Februar, das Internet sagt März, die Tomate sagt gar nichts.
stefan|Hochbeet am Hang|bauen|Bergseite eingraben, Talseite mauern. Wer es andersherum macht, hat im Frühjahr ein Beet im Nachbargarten.
lena|Kleingärtnerversammlung, ein Erlebnisbericht|verein|Drei Stunden. Zwei davon über Heckenhöhen. Es gab Kuchen, also war es ein guter Abend.`,
  japanese: `
kenji|屋上の小さな畑、三年目の記録|屋上|土は軽いものを使い、水やりは朝だけ。今年はきゅうりが隣の屋上まで伸びました。
hiroshi|りんごの冬剪定について|剪定|枝を切る前に、まず木のまわりを一周歩いてみてください。切らなくていい枝が見えてきます。
yuki|雪の下の人参、掘りました|冬野菜|去年より甘いです。長靴に雪が入りましたが、後悔はありません。
kenji|苔がきれいに育つ場所|苔|日陰、風通し、そして少しの忍耐。踏まないことがいちばんの手入れです。`,
  arabic: `
omar|حديقة السطح: من أين أبدأ؟|سطح|ابدأ بالظل قبل البذور. قطعة قماش واحدة تغيّر كل شيء في الصيف. ثم النعناع، فهو يسامح الأخطاء.
leila|الياسمين لا يزهر هذا العام|ياسمين|الأوراق خضراء والنمو قوي، لكن لا توجد زهرة واحدة. هل السماد هو السبب؟
aisha|ماذا تزرعون في رمضان؟|أعشاب|عندنا بقدونس ونعناع وجرجير، قريبة من باب المطبخ حتى لا ينتظر أحد.
amina|بذور الملوخية جاهزة للتبادل|بذور|جمعتها من أفضل النباتات هذا الموسم. اكتبوا لي وأرسل لكم ظرفًا.`,
  welcome: `
jonas|Welcome! Start here|welcome|Tell us where you grow, what you grow, and what went wrong last year. The last one is the most popular question. Photos of muddy boots are encouraged.
paul|Hello from Cologne|hello|I inherited a spade and a small garden behind the house. I know the spade.
lily|Hello from a very small balcony|hello|Two square metres, one lotus, big ambitions.
ibrahim|Greetings from Dakar|hello|I carry seedlings around town on a bicycle. If you see a moving forest, wave.
noah|First garden, first year|hello,beginners|I have a notebook, a hat and no idea. My grandmother says that is how everyone starts.
mina|Hi from Jeju|hello|Tangerines, wind, and a dog named Trowel. He digs.
aoife|Hello from the edge of the Atlantic|hello|If it grows here, it grows anywhere.
zanele|Sawubona from Durban|hello|I plant for birds and get butterflies as a bonus. What visits your garden?`,
  fence: `
camila|Show us your garden cat|cats|This is Pancho. He has never caught anything, but he attends every sowing.
george|What do you listen to while weeding?|music|Cricket, then silence, then my own opinions.
henry|Things my father said in the garden|stories|"The best fertiliser is the gardener's shadow." He never explained it. I am sixty and it has started to make sense.
emily|The purple shed has a visitor book now|allotment|Eleven entries. One is from the fox, I suspect.
maya|Books for a rainy Sunday|books|Anything with more soil than plot. I am reading about hedges and I cannot put it down.
jack|A fence is a conversation with posts|stories|Mine has been going on since 1998. We are currently discussing a hinge.
oliver|Sunset over the bean poles|photos|No question, no problem, just a good evening. Wanted to share it with people who would understand.`,
  help: `
jonas|How to send a photo from your phone|how to|Tap the camera under the text field, choose up to ten pictures, and give them a moment. On a slow connection they arrive one by one.
jonas|Community rules, short version|rules|Write as you would speak over the fence. No selling, no shouting, no invasive species.
miriam|Notifications at three in the morning|notifications|I love you all, but Jeju and Antwerp do not share a clock. Where do I switch them off for the night?
samuel|Larger text in the app?|accessibility|My eyes are older than my beans. The phone's own text size works. Thank you to whoever answered my letter.`,
};

/** Answers that suit any discussion of a forum, in a neighbour's words. */
export const answers: Record<string, string> = {
  english: `
I did exactly this last year and it worked. Patience was the hard part.
Thank you for writing this down. I have printed it and hung it in the shed.
Could you post a photo? I think I have the same thing, and mine looks guilty.
My experience is the opposite, but my garden has never read a book.
Less water. It is almost always less water.
More compost. It is almost always more compost.
My neighbour swears by this. He also talks to his beans, and they are taller than mine.
Saving this for spring. Does it also work in pots?
I tried it on one half of the bed and left the other as it was. The difference after three weeks was clear, so now I owe my sister an apology.
It depends on your nights, not on your days. If they stay above ten degrees, go ahead.
That made me laugh out loud on the train.
Give it a week before you do anything. Most garden problems are solved by a week.
I learned this the hard way too. We should start a club.
Does anyone know whether this works where it hardly ever freezes?
Same here! I thought I was the only one.
Write the date on a stick and put it next to the plant. Future you will be grateful.
This is the best thing I have read today, and I have read two seed catalogues.
Careful with that in a wet year. I lost a whole row to it.
We do it differently here: first the mulch, then the water, then a coffee.
I can send you some if you like. Just write me a message.
Start small. One plant that you know well beats ten that you don't.
Good question. I asked my mother, and she said: "Wait and see." So there you have the official answer.`,
  german: `
Genau so habe ich es letztes Jahr gemacht, und es hat funktioniert.
Danke für den Tipp! Hängt jetzt im Schuppen neben der Tür.
Bei uns in der Anlage macht das jeder anders. Und jeder hat recht.
Weniger gießen. Fast immer ist es: weniger gießen.
Ich bin dabei und bringe Kuchen mit.
Hast du ein Foto? Dann sehen wir weiter.
Geduld. Und wenn das nicht hilft: Kompost.
Darüber könnte ich einen ganzen Abend reden, und meine Familie weiß das leider.`,
  japanese: `
とても参考になりました。来週やってみます。
うちも同じです。写真を楽しみにしています。
水は少なめがいいと思います。
いいですね。今度見に行ってもいいですか。
去年失敗したので、今年はこの方法で挑戦します。
ありがとうございます。母にも見せました。`,
  arabic: `
شكرًا على الشرح، سأجرّب هذا الأسبوع.
عندي المشكلة نفسها، والحل كان تقليل الماء.
ما أجمل هذا! هل يمكن أن تضيف صورة؟
جدتي كانت تفعل ذلك تمامًا.
جرّبتها في أصيص صغير ونجحت.
أرسل لي رسالة، وعندي بذور أشاركها معك.`,
};

/** One discussion that everybody joined, long enough to scroll for a while. */
export const firstHarvests = `
Radishes! Four of them. One was excellent.
A bowl of spinach, which became a spoon of spinach.
Three strawberries. There were five, but there is also a blackbird.
Spring onions. I put them on everything, including toast.
Rhubarb, and then more rhubarb.
One pea. I shared it.
Wild garlic from behind the shed. Does that count?
It counts. Everything counts here.
Mint. It was always going to be mint.
A lettuce the size of my head, and a slug the size of my thumb.
朝採れのスナップえんどう。そのまま食べました。
Sechs Radieschen und ein Regenwurm. Der Wurm durfte bleiben.
Coriander, two days before it flowered. I have never been so early for anything.
Asparagus! Third year, first spear. I cried a little.
Bärlauch, natürlich.
An egg. We have chickens now. It is a long story.
Broad beans, small enough to eat whole.
جرجير، ثم جرجير، ثم المزيد من الجرجير.
Two gooseberries, far too early, worth it.
Chives. They survived the winter, the dog and the football.
Nettles, on purpose this time. Good soup.
A single chilli from the plant on the stairs. It was not mild.
Sorrel. My kids call it sour leaf and eat it like crisps.
Nothing yet, but the garlic is standing up very straight.
Same here. It's the end of the tunnel that counts.
Kale from last year that refused to give up.
A lemon. The only one. It has a name.
Dandelion salad. The lawn and I have made peace.
Garlic scapes! Best part of the whole plant.
Peas again. The second sowing overtook the first.
One perfect carrot and eleven with legs.
New potatoes, the size of marbles, with butter. No regrets.
Turnip greens. The turnips are still thinking about it.
Basil, from the supermarket pot that I planted out as a joke.
Cress from a cotton pad. My daughter is the real gardener.
A cucumber that hid until it was a marrow.
Lovage. One leaf was enough for the whole house.
The first tomato! On a north-facing balcony! I told you all!
We believe you. Photo, please.
It was eaten before the photo. The seeds are proof.
Honey, 400 grams. The bees did the rest of the work too.
Figs, two. They fell, I caught them.
Beet leaves, because I could not wait for the beet.
Plums from the neighbour's tree, on my side of the fence.
Oregano, as every year. I take the credit.
An artichoke! It took three years and all my patience.
My first ever anything: a bean. A real one.
Congratulations! That's how it starts.`;
