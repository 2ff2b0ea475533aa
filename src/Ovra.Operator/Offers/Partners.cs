/*
 * Holds the partners, their coupons and the categories as fixed data, with no logic of its own.
 * DealsDesk reads it on each call and joins the parts by plain string ids: Partner.Category points
 * to an entry of Categories, and Featured points to coupon ids. Nothing checks these links when
 * the program starts, so a change to an id has to be made everywhere it is used. In the texts the
 * Albanian comes first and the English second.
 */
namespace Ovra.Operator.Offers;

/// <param name="Id">Also names its pictures.</param>
sealed record Partner(string Id, string Name, string Category, params PartnerCoupon[] Coupons);

/// <param name="Months">There is one for the end of each of so many months.</param>
sealed record PartnerCoupon(string Id, Words Benefit, Words Name, Words About, Words Terms, int Months, bool IsNew = false);

/// <summary>Who gives a discount for the youth pass, and on what.</summary>
static class Partners
{
    /// <summary>
    /// These ids are what a client sends back to ask for the coupons of one category, and DealsDesk
    /// compares them with Partner.Category as they stand. A partner whose category is missing here
    /// is left out of that listing's choices, and an id that no partner uses gives an empty list.
    /// </summary>
    public static readonly (string Id, Words Name)[] Categories =
    [
        ("food", new("Ushqim", "Food")),
        ("fun", new("Argëtim", "Fun")),
        ("shops", new("Dyqane", "Shops")),
        ("sport", new("Sport", "Sport")),
    ];

    /// <summary>
    /// A coupon's id must be unique among all partners, not just within its own: it names the
    /// picture, marks the favourite and is found by the first match. Favourites are kept by this
    /// id, so renaming one drops it from customers' lists. The order here is the order in which
    /// partners and coupons are listed. Months sets how many end dates a coupon gets: "coffee" with
    /// 3 ends with this month, the next and the one after.
    /// </summary>
    public static readonly Partner[] All =
    [
        new(
            "kafe-mali",
            "Kafe Mali",
            "food",
            new PartnerCoupon(
                "coffee",
                new("Falas", "Free"),
                new("Kafja e parë", "Your first coffee"),
                new("Ekspres ose makiato, nga ne.", "An espresso or a macchiato, on us."),
                new("Deri në orën 11", "Until 11 in the morning"),
                3
            ),
            new PartnerCoupon(
                "cake",
                new("-30%", "-30%"),
                new("Ëmbëlsira e ditës", "Cake of the day"),
                new("Me çdo pije të ngrohtë.", "With any hot drink."),
                new("Nga e hëna në të premte", "Monday to Friday"),
                1,
                IsNew: true
            )
        ),
        new(
            "kino-hena",
            "Kino Hëna",
            "fun",
            new PartnerCoupon(
                "seats",
                new("2 për 1", "2 for 1"),
                new("Dy ulëse, një çmim", "Two seats, one price"),
                new("Merr një mik në çdo film.", "Bring a friend to any film."),
                new("Të martave dhe të enjteve", "Tuesdays and Thursdays"),
                2
            ),
            new PartnerCoupon(
                "popcorn",
                new("-50%", "-50%"),
                new("Kokoshka të mëdha", "Large popcorn"),
                new("Me biletën e ditës.", "With that day's ticket."),
                new("Një për person", "One for each person"),
                1
            )
        ),
        new(
            "pica-rrota",
            "Pica Rrota",
            "food",
            new PartnerCoupon(
                "slice",
                new("Falas", "Free"),
                new("Një fetë nga ne", "A slice on us"),
                new("Kur blen dy të tjera.", "When you buy two others."),
                new("Vetëm në lokal", "To eat in only"),
                2
            )
        ),
        new(
            "zeri",
            "Zëri",
            "fun",
            new PartnerCoupon(
                "music",
                new("-40%", "-40%"),
                new("Tre muaj muzikë", "Three months of music"),
                new("Pa reklama, edhe pa internet.", "No ads, also offline."),
                new("Për abonentët e rinj", "For new listeners"),
                1,
                IsNew: true
            )
        ),
        new(
            "libraria",
            "Libraria",
            "shops",
            new PartnerCoupon(
                "books",
                new("-20%", "-20%"),
                new("Librat e semestrit", "This term's books"),
                new("Tekste, romane dhe fletore.", "Textbooks, novels and notebooks."),
                new("Mbi 1,000 ALL blerje", "From 1,000 ALL"),
                3
            )
        ),
        new(
            "tekno-zona",
            "Tekno Zona",
            "shops",
            new PartnerCoupon(
                "speaker",
                new("-15%", "-15%"),
                new("Altoparlantë", "Speakers"),
                new("Të gjitha modelet në dyqan.", "Every model in the shop."),
                new("Nuk bashkohet me oferta të tjera", "Not with other offers"),
                1
            ),
            new PartnerCoupon(
                "watch",
                new("-25%", "-25%"),
                new("Orë sportive", "Sports watches"),
                new("Me dy vjet garanci.", "With a two-year warranty."),
                new("Derisa të ketë gjendje", "While stock lasts"),
                1,
                IsNew: true
            )
        ),
    ];

    /// <summary>The coupons that the carousel advertises.</summary>
    public static readonly string[] Featured = ["seats", "coffee", "watch", "books"];
}
