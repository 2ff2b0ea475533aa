/*
 * Writes a bill as a PDF by hand, without a library. Write lays out the header, the charges and
 * the total from top to bottom, using Below to move down and to start new pages. Text, Box and
 * Amount append drawing commands to the last page in the list, so the order of calls decides what
 * lands where and what covers what. File finally wraps the pages in numbered objects and adds the
 * table of their byte positions.
 */
using System.Globalization;
using System.Text;

namespace Ovra.Operator.Money;

/// <summary>A bill as a PDF file: A4, in the fonts that every reader has.</summary>
sealed class BillDocument
{
    const string Ink = "0.09 0.067 0.353",
        Muted = "0.353 0.329 0.522",
        Lime = "0.812 1 0.239",
        Lilac = "0.902 0.89 1",
        White = "1 1 1";
    const int Left = 48,
        Right = 547,
        Top = 842,
        Row = 34;

    /// <summary>
    /// Starts with one page, so there is one to draw on before Below is first called.
    /// </summary>
    readonly List<StringBuilder> pages = [new()];

    public static string MonthName(Call call, DateTimeOffset month) =>
        call.Say(
                "Janar Shkurt Mars Prill Maj Qershor Korrik Gusht Shtator Tetor Nëntor Dhjetor",
                "January February March April May June July August September October November December"
            )
            .Split(' ')[month.Month - 1]
        + " "
        + month.Year;

    public static byte[] Write(Call call, Bill bill)
    {
        var document = new BillDocument();
        document.Head(call, bill);
        var y = 400;
        foreach (var charge in bill.Charges)
        {
            document.Text(Left, y, 14, Muted, Records.Day(charge.At));
            document.Text(Left + 96, y, 15, Ink, call.Say(charge.What));
            document.Amount(Right, y, 15, charge.Price);
            document.Box(Left, y + 12, Right - Left, 1, Lilac);
            // Rows stand at 400, 434 and so on. The eleventh is at 740; the next would be at 774,
            // past the limit of 752, so it goes to 90 on a new page.
            y = document.Below(y, Row);
        }
        var total = bill.Charges.Sum(c => c.Price);
        y = document.Below(y, 10);
        document.Text(Left + 96, y, 14, Muted, call.Say("Nga të cilat TVSH 20%", "Of which VAT 20%"));
        // Prices include the VAT, so at 20% it is a sixth of the total: of 1200, 1000 is net and
        // 200 is VAT.
        document.Amount(Right, y, 14, Math.Round(total / 6, 2));
        y = document.Below(y, 50);
        // Drawn before its text, since later drawing covers earlier drawing.
        document.Box(Left, y - 32, Right - Left, 52, Lime);
        document.Text(Left + 16, y, 20, Ink, call.Say("Për t'u paguar", "To pay"), bold: true);
        document.Amount(Right - 16, y, 20, total);
        // For a bill whose month is 1 January the date is 1 March less a day, the last of
        // February.
        document.Text(
            Left,
            y + 48,
            13,
            Muted,
            call.Say("Do të merret me debitim direkt më ", "Will be taken by direct debit on ")
                + Records.Day(bill.Month.AddMonths(2).AddDays(-1))
                + "."
        );
        return document.File();
    }

    void Head(Call call, Bill bill)
    {
        var customer = call.Customer!;
        Box(0, 0, 595, 150, Ink);
        Text(Left, 72, 40, Lime, "Ovra", bold: true);
        Text(Left, 112, 22, White, $"{call.Say("Fatura", "Bill")}: {MonthName(call, bill.Month)}", bold: true);
        void Fact(int x, int y, string name, string value)
        {
            Text(x, y, 13, Muted, name);
            Text(x, y + 22, 16, Ink, value, bold: true);
        }
        Fact(Left, 200, call.Say("Klienti", "Customer"), $"{customer.FirstName} {customer.LastName}");
        Fact(320, 200, call.Say("Numri", "Number"), "+" + customer.Number);
        Fact(Left, 264, call.Say("Periudha", "Period"), $"{Records.Day(bill.Month)} - {Records.Day(bill.Month.AddMonths(1).AddDays(-1))}");
        Fact(320, 264, call.Say("Numri i faturës", "Bill number"), $"{bill.Month.Year}{bill.Month.Month:00}-{customer.Number[^7..]}");
        Text(Left, 358, 20, Ink, call.Say("Çfarë faturohet", "What is billed"), bold: true);
    }

    // ---- drawing; y counts from the top

    /// <summary>So much further down, or at the top of a new page.</summary>
    int Below(int y, int by)
    {
        if (y + by < Top - 90)
            return y + by;
        pages.Add(new());
        return 90;
    }

    /// <summary>
    /// PDF measures from the bottom edge and places a box by its lower corner. The header box, at 0
    /// and 150 high, therefore gets 842 - 0 - 150 = 692.
    /// </summary>
    void Box(int x, int y, int width, int height, string colour) =>
        pages[^1].Append($"{colour} rg {x} {Top - y - height} {width} {height} re f\n");

    /// <summary>
    /// The text goes in as hex of its Latin-1 bytes, so brackets need no escaping and letters such
    /// as ë fit the fonts' encoding. It also keeps the file pure ASCII, which the lengths and
    /// positions in File depend on.
    /// </summary>
    void Text(int x, int y, int size, string colour, string text, bool bold = false) =>
        pages[^1]
            .Append(
                $"BT {colour} rg /F{(bold ? 2 : 1)} {size} Tf {x} {Top - y} Td <{Convert.ToHexString(Encoding.Latin1.GetBytes(text))}> Tj ET\n"
            );

    void Amount(int right, int y, int size, decimal amount)
    {
        var figure = amount.ToString("N2", CultureInfo.InvariantCulture);
        // In thousandths of the size: a digit is 556 wide, a comma or point 278, and " ALL" 2222.
        var digits = figure.Count(char.IsAsciiDigit);
        // Lets the figure end at the right edge. "1,200.00" has six digits and two marks: 3336 +
        // 556 + 2222 = 6114, which at size 15 is 91 points, rounded down.
        var width = digits * 556 + (figure.Length - digits) * 278 + 2222;
        Text(right - width * size / 1000, y, size, Ink, figure + " ALL", bold: true);
    }

    byte[] File()
    {
        static string Font(string name) => $"<< /Type /Font /Subtype /Type1 /BaseFont /{name} /Encoding /WinAnsiEncoding >>";
        // Position in this list gives the object number, counted from 1. The first four are fixed,
        // so pages get 5, 7, 9 and their contents 6, 8, 10; the references in the text rely on
        // that order.
        List<string> objects =
        [
            "<< /Type /Catalog /Pages 2 0 R >>",
            $"<< /Type /Pages /Count {pages.Count} /Kids [{string.Join(' ', pages.Select((_, i) => $"{5 + 2 * i} 0 R"))}] >>",
            Font("Helvetica"),
            Font("Helvetica-Bold"),
        ];
        foreach (var page in pages)
        {
            // With four objects in the list this page becomes number 5, and Count + 2 points to
            // its content, number 6.
            objects.Add(
                $"<< /Type /Page /Parent 2 0 R /MediaBox [0 0 595 {Top}] /Resources << /Font << /F1 3 0 R /F2 4 0 R >> >> /Contents {objects.Count + 2} 0 R >>"
            );
            objects.Add($"<< /Length {page.Length} >>\nstream\n{page}\nendstream");
        }
        var file = new StringBuilder("%PDF-1.4\n");
        var places = new StringBuilder();
        foreach (var (i, content) in objects.Index())
        {
            // Noted before the object is appended, as the table needs the place where it begins.
            // Characters count as bytes here because the text is ASCII. The table's entries have a
            // fixed width of 20 bytes, hence the ten digits and the space before the line break.
            places.Append($"{file.Length:0000000000} 00000 n \n");
            file.Append($"{i + 1} 0 obj\n{content}\nendobj\n");
        }
        var table = file.Length;
        // One more than the objects, for the free entry 0 that opens the table.
        var count = objects.Count + 1;
        file.Append($"xref\n0 {count}\n0000000000 65535 f \n{places}trailer\n<< /Size {count} /Root 1 0 R >>\nstartxref\n{table}\n%%EOF\n");
        return Encoding.ASCII.GetBytes(file.ToString());
    }
}
