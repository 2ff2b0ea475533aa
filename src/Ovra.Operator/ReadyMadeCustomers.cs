/*
 * Fills the state with a fixed set of customers: four lines that differ in kind, and several
 * numbers that stand at some obstacle to signing in. Each goes through the local Add, which leaves
 * a number that is already in the state alone, so repeated calls do not reset anybody.
 */
namespace Ovra.Operator;

/// <summary>One line of each kind, to sign in with at once. Any other number is somebody new.</summary>
static class ReadyMadeCustomers
{
    /// <summary>
    /// The first three begin with 35569, which Answers.Line takes for the operator's own numbers;
    /// Guest begins with 35568 and is not one.
    /// </summary>
    public const string Prepaid = "355691000001",
        Postpaid = "355691000002",
        Hybrid = "355691000003",
        Guest = "355681000004";

    /// <summary>
    /// In the loop further down, "013" makes the number 355691000013 with the refusal code "13",
    /// since only leading zeros are trimmed. Of those four, only 491 is unregistered.
    /// </summary>
    public static void AddTo(State state, DateTimeOffset now)
    {
        void Add(Customer customer)
        {
            // The history is given only when the customer was really added; otherwise a stored
            // line would get one again on top of what it has.
            if (state.Customers.TryAdd(customer.Number, customer))
                Money.Histories.Give(state, customer, now);
        }
        // Birth dates are written month first. The 120 coins cover one Video Pass at 100, and 2
        // account changes left out of the default 3 means that one is used.
        Add(
            new()
            {
                Number = Prepaid,
                FirstName = "Ana",
                LastName = "Deda",
                Picture = "pictures/avatar-ana.png?v=1",
                BirthDate = "05/21/2004",
                Credit = 950,
                Coins = 120,
                MemberSince = new(2022, 9, 12),
                DataMb = 512,
                InviteCode = "ANA7K2",
                AccountChangesLeft = 2,
            }
        );
        Add(
            new()
            {
                Number = Postpaid,
                FirstName = "Bora",
                LastName = "Leka",
                Picture = "pictures/avatar-lule.png?v=1",
                BirthDate = "11/02/2001",
                ClassOfService = "postpaid",
                TariffPlan = "Ovra Plus",
                MemberSince = new(2018, 11, 2),
                Credit = 1200,
                InvitedBy = Prepaid,
            }
        );
        // With 35 coins this line is short of the 100 for a Video Pass, so its offer shows the
        // coin way as "recharge".
        Add(
            new()
            {
                Number = Hybrid,
                FirstName = "Dritan",
                LastName = "Kola",
                Picture = "pictures/avatar-gent.png?v=1",
                BirthDate = "03/14/2002",
                ClassOfService = "hybrid",
                TariffPlan = "Ovra Mix",
                Credit = 640,
                Coins = 35,
                LoyaltyStatus = "PreActive",
                InvitedBy = Prepaid,
            }
        );
        // Not being a subscriber keeps this customer from the Video Pass and from the data gift
        // for a student card.
        Add(
            new()
            {
                Number = Guest,
                FirstName = "Elira",
                LastName = "Gjoni",
                Picture = "pictures/avatar-era.png?v=1",
                BirthDate = "08/30/2005",
                IsSubscriber = false,
                TariffPlan = "",
                InvitedBy = Prepaid,
            }
        );
        // Numbers that cannot sign in, each for another reason: the last digits are the code it is told with.
        foreach (var code in (string[])["013", "429", "403", "491"])
            Add(
                new()
                {
                    Number = "355691000" + code,
                    IsRegistered = code != "491",
                    RefusedWith = code.TrimStart('0'),
                }
            );
        // IdCardSeenAt is left null, and without that time nobody looks at the card, so it stays
        // waiting.
        Add(
            new()
            {
                Number = "355691000217",
                IsRegistered = false,
                IdCard = "waiting",
            }
        );
        Add(
            new()
            {
                Number = "355691000218",
                IsRegistered = false,
                IdCard = "declined",
            }
        );
        // Null alone stands for an existing account, so setting any reason here marks this one as
        // deleted.
        Add(new() { Number = "355691000222", LeftBecause = "" });
    }
}
