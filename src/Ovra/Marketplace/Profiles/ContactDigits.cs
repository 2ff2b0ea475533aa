using Ovra.Values;

namespace Ovra.Marketplace.Profiles;

/// <summary>What a seller types of a contact number: the eight digits behind a fixed "+355 6".</summary>
public static class ContactDigits
{
    public const int Length = 8;

    /// <summary>"" for what is no mobile number.</summary>
    public static string Of(string number) => PhoneNumbers.Local(number)?[2..] ?? "";

    /// <summary>The whole number as the market takes it; null while digits are missing.</summary>
    public static string? Number(string digits) => digits.Length == Length ? PhoneNumbers.Sent("06" + digits) : null;
}
