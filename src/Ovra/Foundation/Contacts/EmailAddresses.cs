/*
 * Tests an address against one anchored pattern, whose ending must be two to four letters or one
 * to three digits.
 */
using System.Text.RegularExpressions;

namespace Ovra.Foundation.Contacts;

public static partial class EmailAddresses
{
    public static bool IsValidEmailAddress(string emailaddress) => Pattern().IsMatch(emailaddress);

    [GeneratedRegex(@"^([\w-\.]+)@((\[[0-9]{1,3}\.[0-9]{1,3}\.[0-9]{1,3}\.)|(([\w-]+\.)+))([a-zA-Z]{2,4}|[0-9]{1,3})(\]?)$")]
    private static partial Regex Pattern();
}
