/*
 * Holds the quiz's fixed content: three levels of eight questions, each with one right and three
 * wrong options, in Albanian and English. QuizDesk finds a level by its Id, draws five of its
 * questions for a round, and reads the bonus and the time limit from the same record. From the
 * first level to the last the bonus grows from 100 to 200 to 300 MB, while the time for a question
 * is 20, 20 and then 15 seconds. Right and Wrong are kept apart here, and QuizDesk mixes them only
 * when it shows them.
 */
namespace Ovra.Operator.Games.Quiz;

/// <param name="Fact">Told after the answer.</param>
sealed record Question(Words Text, Words Right, Words[] Wrong, Words Fact);

/// <param name="Seconds">For each question.</param>
sealed record QuizLevel(string Id, Words Name, int BonusMb, int Seconds, Question[] Questions)
{
    /// <summary>
    /// For an option that reads alike in both languages, such as a number, "LED" or "Vjosa". Both
    /// sides of the Words get the one text, so whoever picks by language needs no special case. An
    /// option whose wording or spelling differs, even slightly, as in "Drini" and "Drin", needs its
    /// own pair.
    /// </summary>
    static Words Same(string text) => new(text, text);

    /// <summary>
    /// Built when first read and then kept, so callers share one array and must copy it before they
    /// reorder anything, as QuizDesk.Open does. Each level needs at least five questions, because a
    /// round indexes that far into them. The Ids are also held in QuizRound.Level and as keys of
    /// QuizBonuses, so changing one cuts a running round off from its level and forgets that day's
    /// win. Adding, removing or moving a question changes what a seed yields, and with it the
    /// questions of rounds under way.
    /// </summary>
    public static QuizLevel[] All =>
        field ??= [
            new(
                "quiz-1",
                new("Fillestar", "Starter"),
                100,
                20,
                [
                    new(
                        new("Sa Objektiva të Zhvillimit të Qëndrueshëm ka?", "How many Sustainable Development Goals are there?"),
                        Same("17"),
                        [Same("8"), Same("12"), Same("21")],
                        new("Ato kanë gjithsej 169 synime.", "Together they have 169 targets.")
                    ),
                    new(
                        new("Deri në cilin vit duhet të arrihen objektivat?", "By which year should the goals be reached?"),
                        Same("2030"),
                        [Same("2040"), Same("2050"), Same("2100")],
                        new("Prandaj plani quhet Agjenda 2030.", "That is why the plan is called the 2030 Agenda.")
                    ),
                    new(
                        new("Cila nga këto është energji e rinovueshme?", "Which of these is renewable energy?"),
                        new("Era", "Wind"),
                        [new("Qymyri", "Coal"), new("Nafta", "Oil"), new("Gazi natyror", "Natural gas")],
                        new("Era dhe dielli nuk shterojnë.", "Wind and sun do not run out.")
                    ),
                    new(
                        new("Cili është i pari nga objektivat?", "Which is the first of the goals?"),
                        new("Jo varfëri", "No poverty"),
                        [
                            new("Ujë i pastër", "Clean water"),
                            new("Arsim cilësor", "Quality education"),
                            new("Paqe dhe drejtësi", "Peace and justice"),
                        ],
                        new("Synon t'i japë fund varfërisë kudo.", "It aims to end poverty everywhere.")
                    ),
                    new(
                        new("Si shkon në shkollë duke ndotur më pak?", "Which way to school pollutes the least?"),
                        new("Me biçikletë", "By bike"),
                        [new("Me makinë", "By car"), new("Me taksi", "By taxi"), new("Me motor", "By motorbike")],
                        new("Dhe i bën mirë edhe zemrës.", "And it is good for your heart too.")
                    ),
                    new(
                        new("Cilin gaz thithin pemët nga ajri për t'u rritur?", "Which gas do trees take from the air to grow?"),
                        new("Dioksid karboni", "Carbon dioxide"),
                        [Same("Helium"), new("Metan", "Methane"), new("Hidrogjen", "Hydrogen")],
                        new("Karbonin e ruajnë në drurin e tyre.", "They store the carbon in their wood.")
                    ),
                    new(
                        new("Cila mbetje prishet më shpejt në natyrë?", "Which waste breaks down fastest in nature?"),
                        new("Lëkura e bananes", "A banana peel"),
                        [new("Shishja plastike", "A plastic bottle"), new("Kanaçja", "A can"), new("Kavanozi prej qelqi", "A glass jar")],
                        new("Plastikës mund t'i duhen qindra vjet.", "Plastic can take hundreds of years.")
                    ),
                    new(
                        new("Cila llambë harxhon më pak energji?", "Which light bulb uses the least energy?"),
                        Same("LED"),
                        [new("Halogjene", "Halogen"), new("Inkandeshente", "Incandescent"), new("Të gjitha njësoj", "All the same")],
                        new("Harxhon të paktën 75% më pak se llamba e vjetër.", "It uses at least 75% less than an old bulb.")
                    ),
                ]
            ),
            new(
                "quiz-2",
                new("Njohës", "Explorer"),
                200,
                20,
                [
                    new(
                        new("Në cilin vit u miratuan 17 objektivat?", "In which year were the 17 goals adopted?"),
                        Same("2015"),
                        [Same("2000"), Same("2008"), Same("2020")],
                        new("I miratuan të 193 vendet e OKB-së.", "All 193 members of the UN agreed on them.")
                    ),
                    new(
                        new("Nga vjen shumica e rrymës që prodhon Shqipëria?", "Where does most of the power made in Albania come from?"),
                        new("Nga uji", "Water"),
                        [new("Nga qymyri", "Coal"), new("Nga era", "Wind"), new("Nga gazi", "Gas")],
                        new("Hidrocentralet më të mëdha janë mbi Drin.", "The largest plants stand on the river Drin.")
                    ),
                    new(
                        new("Cili lum u shpall park kombëtar në vitin 2023?", "Which river became a national park in 2023?"),
                        Same("Vjosa"),
                        [new("Drini", "Drin"), new("Shkumbini", "Shkumbin"), new("Mati", "Mat")],
                        new("Është parku i parë i një lumi të egër në Evropë.", "It is Europe's first wild river national park.")
                    ),
                    new(
                        new("Sa nga sipërfaqja e Tokës mbulohet nga oqeanet?", "How much of the Earth is covered by oceans?"),
                        new("Rreth 71%", "About 71%"),
                        [new("Rreth 35%", "About 35%"), new("Rreth 50%", "About 50%"), new("Rreth 90%", "About 90%")],
                        new("Objektivi 14 mbron jetën nën ujë.", "Goal 14 protects life below water.")
                    ),
                    new(
                        new("Për çfarë flet objektivi 5?", "What is goal 5 about?"),
                        new("Barazia gjinore", "Gender equality"),
                        [new("Klima", "The climate"), new("Shëndeti", "Health"), new("Qytetet", "Cities")],
                        new("Të njëjtat të drejta për vajzat dhe gratë.", "The same rights for girls and women.")
                    ),
                    new(
                        new("Sa nga uji i Tokës është ujë i ëmbël?", "How much of the Earth's water is fresh water?"),
                        new("Rreth 3%", "About 3%"),
                        [new("Rreth 15%", "About 15%"), new("Rreth 30%", "About 30%"), new("Rreth 50%", "About 50%")],
                        new("Dhe shumica e tij është akull.", "And most of that is ice.")
                    ),
                    new(
                        new(
                            "Cili material riciklohet pafund pa humbur cilësi?",
                            "Which material can be recycled endlessly without getting worse?"
                        ),
                        new("Qelqi", "Glass"),
                        [new("Letra", "Paper"), new("Kartoni", "Cardboard"), new("Pambuku", "Cotton")],
                        new("Një shishe mund të bëhet sërish shishe.", "A bottle can become a bottle again.")
                    ),
                    new(
                        new("Kur festohet Dita e Tokës?", "When is Earth Day?"),
                        new("22 prill", "22 April"),
                        [new("1 qershor", "1 June"), new("14 mars", "14 March"), new("10 dhjetor", "10 December")],
                        new("Festohet që nga viti 1970.", "It has been held since 1970.")
                    ),
                ]
            ),
            new(
                "quiz-3",
                new("Mjeshtër", "Expert"),
                300,
                15,
                [
                    new(
                        new("Sa synime kanë gjithsej 17 objektivat?", "How many targets do the 17 goals have in all?"),
                        Same("169"),
                        [Same("85"), Same("120"), Same("240")],
                        new("Ecuria e tyre matet me mbi 200 tregues.", "Over 200 indicators measure their progress.")
                    ),
                    new(
                        new(
                            "Te sa gradë synon ta ndalë ngrohjen Marrëveshja e Parisit?",
                            "To what does the Paris Agreement strive to limit warming?"
                        ),
                        Same("1.5 °C"),
                        [Same("0.5 °C"), Same("3 °C"), Same("4.5 °C")],
                        new("Krahasuar me kohën para industrisë.", "Compared with the time before industry.")
                    ),
                    new(
                        new("Cili objektiv quhet “Veprim për klimën”?", "Which goal is called “Climate action”?"),
                        new("Objektivi 13", "Goal 13"),
                        [new("Objektivi 3", "Goal 3"), new("Objektivi 9", "Goal 9"), new("Objektivi 16", "Goal 16")],
                        new("Pas tij vijnë jeta nën ujë dhe jeta në tokë.", "Life below water and life on land come next.")
                    ),
                    new(
                        new("Sa Objektiva të Mijëvjeçarit kishte para tyre?", "How many Millennium Goals came before them?"),
                        Same("8"),
                        [Same("5"), Same("10"), Same("15")],
                        new("Ato vlejtën nga viti 2000 deri në 2015.", "They ran from 2000 to 2015.")
                    ),
                    new(
                        new("Kush përdor më shumë ujë të ëmbël në botë?", "What uses the most fresh water in the world?"),
                        new("Bujqësia", "Farming"),
                        [new("Industria", "Industry"), new("Familjet", "Households"), new("Turizmi", "Tourism")],
                        new("Merr rreth 70% të ujit që nxjerrim.", "It takes about 70% of the water we draw.")
                    ),
                    new(
                        new("Cili shpend i rrallë folezon në Divjakë-Karavasta?", "Which rare bird nests in Divjakë-Karavasta?"),
                        new("Pelikani kaçurrel", "The Dalmatian pelican"),
                        [new("Albatrosi", "The albatross"), new("Kondori", "The condor"), new("Tukani", "The toucan")],
                        new("Krahët i hap deri në rreth tre metra.", "Its wings span up to about three metres.")
                    ),
                    new(
                        new("Çfarë mbron Protokolli i Montrealit?", "What does the Montreal Protocol protect?"),
                        new("Shtresën e ozonit", "The ozone layer"),
                        [new("Balenat", "Whales"), new("Pyjet tropikale", "Rainforests"), new("Ligatinat", "Wetlands")],
                        new("U nënshkrua në 1987 dhe ozoni po shërohet.", "It was signed in 1987, and the ozone is healing.")
                    ),
                    new(
                        new("Sa energji kursen riciklimi i aluminit?", "How much energy does recycling aluminium save?"),
                        new("Rreth 95%", "About 95%"),
                        [new("Rreth 10%", "About 10%"), new("Rreth 35%", "About 35%"), new("Rreth 60%", "About 60%")],
                        new("Krahasuar me nxjerrjen e tij nga minerali.", "Compared with making it from ore.")
                    ),
                ]
            ),
        ];
}
