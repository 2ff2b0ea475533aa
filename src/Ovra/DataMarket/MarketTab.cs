using System.Globalization;
using Ovra.Backend;
using Ovra.Engine;
using Ovra.Foundation;

namespace Ovra.DataMarket;

/// <summary>An area of the data market or of one of its relatives. It reads what it shows when it is first opened.</summary>
/// <param name="reading">How its screen treats failures: the generations differ in that.</param>
public abstract class MarketTab(Scene scene, OvraApp app, Handling reading) : Screen(scene, app.Requests)
{
    public PageTexts Texts { get; } = app.Texts.Page("videdEvizor");

    protected sealed override bool OpensWithScene => false;

    protected Handling Blocking => reading;
    protected Handling Beside => reading with { Blocks = false };

    /// <summary>
    /// The answer to an order that went through, even if that cannot be read: it must not be offered again. Null after a
    /// refusal, which leaves the confirmation open.
    /// </summary>
    protected async Task<Json?> Order(WebRequest request, string what) =>
        (await Succeed(request, reading with { Order = what, AfterRefusal = static () => { }, Resends = true }))?.Body;

    /// <summary>Tells what is wrong with what the customer has entered.</summary>
    protected void Complain(string key) => Requests.ErrorPanel.specificErrorCustomMessage(Texts[key]);

    /// <exception cref="FormatException">The reply that the text came in counts as unreadable.</exception>
    internal static int Whole(string text) => int.Parse(text, CultureInfo.InvariantCulture);

    internal static string Characteristic(Json record, string name) => GeneralFunctions.getStringFromCharacteristicsValueForObject(record, name);

    internal static Json FinalPrice(Json offering) => offering["parts"]["price"][0]["finalPrice"];
}
