namespace Ovra.Operator;

/// <summary>One line, with what each part of the operator knows of it: see the files beside the desks.</summary>
public sealed partial class Customer
{
    public required string Number { get; init; }
    public string FirstName { get; set; } = "";
    public string LastName { get; set; } = "";

    /// <summary>Month, day, year.</summary>
    public string BirthDate { get; set; } = "";

    /// <summary>"prepaid", "postpaid" or "hybrid".</summary>
    public string ClassOfService { get; set; } = "prepaid";

    /// <summary>Postpaid or hybrid.</summary>
    internal bool HasBill => ClassOfService is "postpaid" or "hybrid";

    /// <summary>Prepaid or hybrid.</summary>
    internal bool HasCredit => ClassOfService != "postpaid";
    public string TariffPlan { get; set; } = "Plimo";

    /// <summary>False: uses the app without being the operator's customer.</summary>
    public bool IsSubscriber { get; set; } = true;

    /// <summary>Has an account in the app.</summary>
    public bool IsRegistered { get; set; } = true;
}
