using Ovra.Engine;
using Ovra.Platform;

namespace Ovra.Foundation.Records;

/// <summary>The backend's record of the signed-in customer.</summary>
public sealed class YouthProfile(Json record)
{
    readonly Json holder = record["roles"]["holder"][0];

    public bool Exists => holder.Exists;
    public string PhoneNumber => record["id"][0]["value"];
    public string Name => holder["name"];
    public string FirstName => holder["individualName"]["firstName"];
    public string FamilyName => holder["individualName"]["familyName"];

    /// <summary>Address of the profile picture.</summary>
    public string Picture => holder["desc"];

    /// <summary>Month, day, year.</summary>
    public string BirthDate => holder["birthDate"]["date"];

    /// <summary>An entry of the named values; of several with one name the last one counts.</summary>
    public Json this[string name] =>
        record["parts"]["specification"]["characteristic"]["characteristicsValue"].LastOrDefault(e => e["characteristicName"] == name)
        ?? Json.Missing;

    /// <summary>Keeps the name and the rest in the store, where the other screens look for them.</summary>
    public void Store(IDictionary<string, string> keys)
    {
        keys[Cons.localProfileName] = Name;
        keys[Cons.localProfileFirstName] = FirstName;
        keys[Cons.localProfileLastName] = FamilyName;
        keys[Cons.localProfilePicUrl] = Picture;
        keys[Cons.loggedInUserBirthDate] = BirthDate;
    }
}
