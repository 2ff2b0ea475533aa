/*
 * Holds the two tables from which Stock.Open fills a new market: the things for sale and the
 * opinions on sellers. Position carries meaning in both, because Open works out an entry's age
 * from its index, so inserting a row makes those after it older. Each Thing names a subcategory
 * that Categories must know and a seller that Open must have added, or building the market fails.
 * Data is priced in coins only, food and outings in coins or credit, and the rest in cash or a
 * swap, which Buy does not take. Both tables are built anew whenever they are read.
 */
namespace Ovra.Operator.Marketplace;

static partial class Stock
{
    /// <summary>The newest first.</summary>
    static Thing[] Things =>
        [
            new(
                "music-headphones",
                Dritan,
                "headphones",
                new("Kufje pa tel Zana", "Zana headphones"),
                new(
                    "Mbajnë 30 orë me një karikim dhe e ulin zhurmën. I përdora një semestër, kutinë e kam.",
                    "30 hours on one charge, and they keep the noise out. Used for one term, box included."
                ),
                Cash(3490)
            ),
            new(
                "food-coffee",
                Kafe,
                "coffee",
                new("Kafe dhe kroasan", "Coffee, croissant"),
                new(
                    "Mëngjesi yt në çdo Kafe Mali, deri në orën 12. Trego kodin te banaku.",
                    "Your breakfast at any Kafe Mali, until noon. Show the code at the counter."
                ),
                Coins(50),
                Credit(150)
            ),
            new(
                "tech-watches",
                Beni,
                "watch",
                new("Orë sportive Rrufe", "Rrufe sports watch"),
                new(
                    "Mat pulsin, hapat dhe gjumin. Nuk e ka frikë ujin. Vjen me dy rripa.",
                    "Counts pulse, steps and sleep, and does not mind water. Two straps."
                ),
                Cash(6900),
                Swap("Kufje pa tel", "Headphones")
            ),
            new(
                "data-1024",
                Ovra,
                "bolt",
                new("1 GB menjëherë", "1 GB right now"),
                new("Kalon në numrin tënd sapo e blen dhe vlen 24 orë.", "On your line the moment you buy it, and good for 24 hours."),
                Coins(60)
            ),
            new(
                "tech-phones",
                Dritan,
                "phone",
                new("Telefon Lumi 5G", "Lumi 5G phone"),
                new(
                    "128 GB, bateria 94%. Gjithmonë me këllëf, pa asnjë gërvishtje.",
                    "128 GB, battery at 94%. Always in a case, not a single scratch."
                ),
                Cash(24900)
            ),
            new(
                "out-cinema",
                Dritan,
                "popcorn",
                new("Biletë me kokoshka", "Film and popcorn"),
                new(
                    "Një ulëse në Kino Hëna dhe kokoshka të mesme, nga e hëna në të enjte.",
                    "One seat at Kino Hëna and a medium popcorn, Monday to Thursday."
                ),
                Coins(90),
                Credit(350)
            ),
            new(
                "style-shoes",
                Era,
                "trainer",
                new("Atlete Era, nr. 39", "Era trainers, size 39"),
                new("Të veshura dy herë: më bien pak të vogla.", "Worn twice: they are a little small for me."),
                Cash(3200)
            ),
            new(
                "music-speakers",
                Beni,
                "speaker",
                new("Altoparlant Daulle", "Daulle speaker"),
                new(
                    "Bas i fortë, 12 orë bateri. I ka mbijetuar dy verave në plazh.",
                    "Big bass and 12 hours of battery. Has survived two summers on the beach."
                ),
                Cash(2990)
            ),
            new(
                "sport-wheels",
                Dori,
                "bike",
                new("Biçikletë qyteti", "City bike"),
                new(
                    "Shtatë marshe, goma të reja dhe drita. Drynin ta jap dhuratë.",
                    "Seven gears, new tyres and lights. The lock is on me."
                ),
                Cash(11500),
                Swap("Laptop", "A laptop")
            ),
            new(
                "food-pizza",
                Bora,
                "pizza",
                new("Picë e madhe", "Large pizza"),
                new("Cilado picë e madhe te Pica Rrota, në lokal ose me vete.", "Any large pizza at Pica Rrota, to eat in or take away."),
                Coins(110),
                Credit(450)
            ),
            new(
                "study-books",
                Bora,
                "book",
                new("Analiza I dhe II", "Calculus I and II"),
                new(
                    "Të dy vëllimet me ushtrime të zgjidhura. Vetëm pak shënime me laps.",
                    "Both volumes with worked exercises. Only a few pencil notes."
                ),
                Cash(900),
                Swap("Libër fizike", "A physics book")
            ),
            new(
                "data-500",
                Beni,
                "sim",
                new("500 MB që s’i përdor", "500 MB to spare"),
                new("Këtë muaj jam gjithë kohën me Wi-Fi.", "I am on Wi-Fi all month."),
                Coins(25)
            ),
            new(
                "tech-computers",
                Era,
                "laptop",
                new("Laptop Shqiponja 14", "Shqiponja 14 laptop"),
                new(
                    "16 GB memorie, 512 GB disk, 1.2 kg. Bateria mban gjithë ditën në fakultet.",
                    "16 GB of memory, 512 GB disk, 1.2 kg. Lasts a whole day of lectures."
                ),
                Cash(42000)
            ),
            new(
                "style-extras",
                Dritan,
                "bag",
                new("Çantë shpine 22 L", "Backpack, 22 l"),
                new("Me xhep për laptopin, nuk e lag shiu.", "Has a laptop sleeve and keeps the rain out."),
                Cash(1800)
            ),
            new(
                "music-instruments",
                Dori,
                "guitar",
                new("Kitarë akustike", "Acoustic guitar"),
                new("Tela të rinj dhe çantë. E përkryer për akordet e para.", "New strings and a bag. Just right for your first chords."),
                Cash(7500),
                Swap("Skejtbord", "A skateboard")
            ),
            new(
                "out-concerts",
                Kino,
                "ticket",
                new("Natë xhazi në tarracë", "Rooftop jazz night"),
                new("Hyrje për një person, cilëndo të premte.", "Entry for one, on any Friday."),
                Coins(140),
                Credit(500)
            ),
            new(
                "tech-gadgets",
                Dritan,
                "power",
                new("Bateri 20,000 mAh", "20,000 mAh battery"),
                new("E karikon telefonin katër herë. Dy porta, me kabllo.", "Charges a phone four times. Two ports, cable included."),
                Cash(1500)
            ),
            new(
                "food-sweets",
                Kafe,
                "cake",
                new("Një fetë trileçe", "A slice of trileçe"),
                new("Me karamel, e bërë çdo mëngjes.", "With caramel, baked every morning."),
                Coins(35),
                Credit(120)
            ),
            new(
                "sport-wheels",
                Beni,
                "skateboard",
                new("Skejtbord panje", "Maple skateboard"),
                new("Dërrasë 8 inç, kushineta të reja.", "8 inch deck, new bearings."),
                Cash(4200)
            ),
            new(
                "style-clothes",
                Era,
                "shirt",
                new("Bluzë me diell, M", "Sun T-shirt, M"),
                new("Pambuk i trashë, e stampuar me dorë.", "Heavy cotton, printed by hand."),
                Cash(1200)
            ),
            new(
                "data-2048",
                Ovra,
                "globe",
                new("2 GB për udhëtimin", "2 GB for the day trip"),
                new("Për udhën, muzikën dhe hartat. Vlen 24 orë.", "For the road, the music and the maps. Good for 24 hours."),
                Coins(110)
            ),
            new(
                "tech-gadgets",
                Bora,
                "camera",
                new("Aparat i çastit", "Instant camera"),
                new("Fotoja del për një minutë. Me dhjetë filma brenda.", "The photo is out in a minute. Ten shots inside."),
                Cash(5400)
            ),
            new(
                "study-room",
                Dori,
                "lamp",
                new("Llambë tavoline", "Desk lamp"),
                new("Tri nivele drite, për netët para provimit.", "Three levels of light, for the nights before exams."),
                Cash(1100)
            ),
            new(
                "sport-balls",
                Dritan,
                "ball",
                new("Top basketbolli", "Basketball"),
                new("Madhësia 7, për fusha të hapura.", "Size 7, for outdoor courts."),
                Cash(1400),
                Swap("Dorezë lojërash", "A game pad")
            ),
            new(
                "out-gifts",
                Era,
                "flower",
                new("Buqetë e stinës", "Seasonal bouquet"),
                new("Merre te Lulishtja e Liqenit ose dërgoja dikujt.", "Pick it up at the Lake Florist, or have it sent to someone."),
                Credit(600)
            ),
            new(
                "tech-gadgets",
                Beni,
                "pad",
                new("Dorezë lojërash", "Game pad"),
                new("Lidhet me telefonin dhe me kompjuterin.", "Pairs with phones and computers."),
                Cash(2600)
            ),
            new(
                "style-extras",
                Bora,
                "shades",
                new("Syze dielli retro", "Retro sunglasses"),
                new("Xhama të polarizuar, me kuti.", "Polarised lenses, with a case."),
                Cash(950)
            ),
            new(
                "food-coffee",
                Kafe,
                "coffee-b",
                new("Pesë makiato", "Five macchiatos"),
                new("Një javë e tërë mëngjesesh me një kod.", "A whole week of mornings on one code."),
                Coins(100),
                Credit(300)
            ),
            new(
                "music-headphones",
                Era,
                "headphones-b",
                new("Kufje studioje", "Studio headphones"),
                new("Me kabllo, tingull i pastër. Jastëkët janë të rinj.", "Wired, with a clean sound. The pads are new."),
                Cash(4800)
            ),
            new(
                "study-books",
                Dori,
                "book-b",
                new("Dhjetë romane", "Ten novels"),
                new("I lexova të gjitha: tani e ke ti radhën.", "I have read them all: your turn."),
                Swap("Dhjetë të tjera", "Ten others")
            ),
            new(
                "tech-phones",
                Beni,
                "phone-b",
                new("Telefon Lumi Mini", "Lumi Mini phone"),
                new("I vogël, i shpejtë, 64 GB. Ekran i sapondërruar.", "Small and quick, 64 GB. The screen has just been replaced."),
                Cash(13500),
                Swap("Biçikletë", "A bike")
            ),
            new(
                "data-1024",
                Dritan,
                "sim-b",
                new("1 GB nga paketa ime", "1 GB from my bundle"),
                new("Më teproi, le t’i hyjë dikujt në punë.", "Left over, so somebody may as well use it."),
                Coins(45)
            ),
            new(
                "out-cinema",
                Kino,
                "popcorn-b",
                new("Kinema për dy", "Cinema for two"),
                new("Dy ulëse në cilindo film, edhe në fundjavë.", "Two seats at any film, weekends too."),
                Coins(160),
                Credit(650)
            ),
            new(
                "style-shoes",
                Beni,
                "trainer-b",
                new("Atlete vrapimi, nr. 43", "Running shoes, 43"),
                new("Të lehta, rreth 50 km të bëra.", "Light, about 50 km on them."),
                Cash(3900)
            ),
            new(
                "sport-wheels",
                Era,
                "bike-b",
                new("Biçikletë mali", "Mountain bike"),
                new("Frena me disk dhe 21 marshe. Sapo doli nga servisi.", "Disc brakes and 21 gears. Just serviced."),
                Cash(18000)
            ),
            new(
                "food-pizza",
                Bora,
                "pizza-b",
                new("Fetë picë me pije", "Slice and a drink"),
                new("Dreka e shpejtë te Pica Rrota.", "The quick lunch at Pica Rrota."),
                Coins(45)
            ),
            new(
                "music-speakers",
                Dritan,
                "speaker-b",
                new("Altoparlant rafti", "Shelf speaker"),
                new("Kuti druri, tingull i ngrohtë.", "Wooden box, warm sound."),
                Cash(5200)
            ),
            new(
                "study-room",
                Bora,
                "cap",
                new("Kapelë diplomimi", "Graduation cap"),
                new("E hedhur në ajër vetëm një herë.", "Thrown in the air only once."),
                Cash(700)
            ),
            new(
                "tech-computers",
                Dori,
                "laptop-b",
                new("Laptop për shkollë", "Laptop for school"),
                new("Për shënime, ese dhe filma. Bateri e re.", "For notes, essays and films. New battery."),
                Cash(19500)
            ),
            new(
                "style-clothes",
                Dori,
                "shirt-b",
                new("Bluzë festivali, L", "Festival T-shirt, L"),
                new("Nga festivali i verës, ende me etiketë.", "From the summer festival, tag still on."),
                Cash(800)
            ),
            new(
                "out-gifts",
                Bora,
                "gift",
                new("Kartë dhuratë librash", "Book gift card"),
                new("Vlen 500 ALL në çdo sportel të Librarisë.", "Worth 500 ALL at any Libraria counter."),
                Coins(120),
                Credit(420)
            ),
            new(
                "sport-balls",
                Dori,
                "ball-b",
                new("Top për palestër", "Indoor ball"),
                new("Lëkurë e butë, me pompë.", "Soft leather, with a pump."),
                Cash(2100)
            ),
            new(
                "tech-watches",
                Era,
                "watch-b",
                new("Orë Rrufe Lite", "Rrufe Lite watch"),
                new("Bateria mban dy javë.", "The battery lasts two weeks."),
                Cash(3300)
            ),
            new(
                "music-instruments",
                Beni,
                "guitar-b",
                new("Kitarë klasike 3/4", "Classical guitar, 3/4"),
                new("Tela najloni, e butë për gishtat.", "Nylon strings, easy on the fingers."),
                Cash(4500)
            ),
            new(
                "food-sweets",
                Kafe,
                "cake-b",
                new("Tortë ditëlindjeje", "Birthday cake"),
                new("Për tetë veta. Porosite një ditë përpara.", "Serves eight. Order a day ahead."),
                Coins(380),
                Credit(1400)
            ),
            new(
                "study-room",
                Era,
                "lamp-b",
                new("Llambë leximi", "Reading lamp"),
                new("Dritë e ngrohtë që nuk e zgjon shokun e dhomës.", "A warm light that lets your room-mate sleep."),
                Cash(850)
            ),
            new(
                "data-500",
                Ovra,
                "bolt-b",
                new("500 MB shpëtimi", "500 MB to the rescue"),
                new("Kur paketa mbaron një ditë më herët.", "For when your bundle ends a day early."),
                Coins(30)
            ),
            new(
                "sport-wheels",
                Dritan,
                "skateboard-b",
                new("Skejtbord i gjatë", "Longboard"),
                new("Për shëtitoren buzë detit.", "Made for the seafront."),
                Cash(6100)
            ),
        ];

    /// <summary>
    /// Seller is the trader being judged and Author the one who writes; Reply is null where the
    /// seller has not answered. TraderDesk.Record averages the stars by seller, so these rows set
    /// the first ratings: Dritan's 5, 4, 5, 4, 5 and 4 make 27 / 6 = 4.5 from six reviews. Newer
    /// opinions belong at the top, as Open dates each row 53 hours before the one above it.
    /// </summary>
    static (string Seller, string Author, int Stars, Words Comment, Words? Reply)[] Opinions =>
        [
            (
                Dritan,
                Era,
                5,
                new("Kufjet ishin tamam si në foto. U takuam brenda ditës.", "The headphones were just as pictured. We met the same day."),
                new("Faleminderit, Era! I gëzofsh.", "Thank you, Era! Enjoy them.")
            ),
            (
                Dritan,
                Beni,
                4,
                new(
                    "Çmim i ndershëm. Erdhi dhjetë minuta me vonesë, por më lajmëroi.",
                    "A fair price. He was ten minutes late, but let me know."
                ),
                null
            ),
            (
                Beni,
                Dori,
                5,
                new("Përgjigjet menjëherë dhe të lë ta provosh pa nxitim.", "Answers at once and lets you try things in peace."),
                new("Kënaqësi, Dori.", "My pleasure, Dori.")
            ),
            (Era, Bora, 5, new("Gjithçka e pastër dhe e paketuar bukur.", "Everything was clean and nicely wrapped."), null),
            (Dritan, Bora, 5, new("Kodi i kinemasë punoi që herën e parë.", "The cinema code worked first time."), null),
            (
                Dori,
                Beni,
                4,
                new("Biçikleta ecën shumë mirë, vetëm zilja nuk binte.", "The bike rides well, only the bell was silent."),
                new("Të kam një zile të re, kalo merre.", "I have a new bell for you, drop by.")
            ),
            (
                Bora,
                Dritan,
                5,
                new("Librat si të rinj, dhe më dha edhe shënimet e provimit.", "The books were like new, and she threw in her exam notes."),
                null
            ),
            (Dritan, Dori, 4, new("Shitës i mirë, do të blija sërish.", "A good seller, I would buy again."), null),
            (
                Beni,
                Era,
                3,
                new("Ora punon, por rripi ishte më i vjetër nga ç’prisja.", "The watch works, but the strap was older than I expected."),
                new("Ke të drejtë, do ta shkruaj më qartë.", "You are right, I will say so more clearly.")
            ),
            (
                Dritan,
                Kafe,
                5,
                new("Altoparlanti i tij na mban muzikën në lokal çdo ditë.", "His speaker plays in our café every day."),
                null
            ),
            (Era, Dori, 4, new("E sjellshme dhe e saktë.", "Friendly and on time."), null),
            (Dritan, Kino, 4, new("Gjithçka sipas fjalës.", "Everything as agreed."), null),
            (Bora, Era, 4, new("Aparati bën foto të mrekullueshme.", "The camera takes lovely pictures."), null),
        ];
}
