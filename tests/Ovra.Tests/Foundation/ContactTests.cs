/*
 * Checks how a stored phone number becomes a local mobile number, and how the contact picker hands
 * its result back. The first part is a plain call with a table of numbers, while the second runs
 * the picker over a signed-in app and collects its answers in a list.
 */
using Avalonia.Headless.XUnit;
using Ovra.Values;
using Xunit;

namespace Ovra.Tests.Foundation;

/// <summary>
/// A leading +355 or 00355 gives way to 0, and blanks, hyphens and a bracketed 0 drop out: "+355
/// (0)69 123 4567" gives 0691234567. "069 123 456" is one digit short and gives null.
/// </summary>
public class ContactTests
{
    /// <summary>Credit and coins go to this number: one that is not sure to be meant is none.</summary>
    [Theory]
    [InlineData("069 123 4567", "0691234567")]
    [InlineData("69-123-4567", "0691234567")]
    [InlineData("+355 69 123 4567", "0691234567")]
    [InlineData("00355691234567", "0691234567")]
    [InlineData("+355 (0)69 123 4567", "0691234567")]
    [InlineData("+39 069 123 4567", null)]
    [InlineData("+355 4 2234567", null)]
    [InlineData("04 223 4567", null)]
    [InlineData("069 123 456", null)]
    [InlineData("", null)]
    public void Only_a_mobile_number_of_this_country_gets_into_a_field(string stored, string? local) =>
        Assert.Equal(local, PhoneNumbers.Local(stored));

    [AvaloniaFact]
    public async Task A_picked_contact_comes_to_the_screen_that_still_waits()
    {
        await using var app = await TestApp.SignedIn();
        var got = new List<string>();
        async Task Ask()
        {
            app.App.Contacts.startAndroidActivity(app.App.Stage.Current!, got.Add);
            await app.Sees("Çelik Dema");
        }

        await Ask();
        // Typed without the cedilla, "cel" still has to find "Çelik".
        app.Type("searchInputField", "cel");
        Assert.False(app.Shows("Besa Hoxha"));
        app.Tap("Çelik Dema");
        await Ask();
        app.PressBack();
        // Going back answers too, with an empty string.
        Assert.Equal(["069 765 4321", ""], got);

        await Ask();
        await app.Open("Settings");
        // The third request gets no answer, so the count stays at two.
        Assert.Equal((false, 2), (app.Shows("Contacts"), got.Count));
    }
}
