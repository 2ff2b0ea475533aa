using Ovra.Backend;
using Ovra.Engine;
using Ovra.Operator;
using Ovra.Platform;

namespace Ovra.Benchmark;

/// <summary>A data folder with which the app opens at home.</summary>
static class SignedInCustomer
{
    const string Number = "355691000001";

    public static string Folder()
    {
        var folder = Directory.CreateTempSubdirectory("ovra-benchmark-").FullName;
        var file = Path.Combine(folder, "operator.json");
        var local = new LocalOperator(file, TimeProvider.System);
        var (access, refresh) = local.GiveTokens(Number);
        local.State.Save(file);
        var store = new PreferenceStore(folder, "preferences");
        store.Change(keys =>
        {
            (keys[Cons.selectedLanguage], keys[Cons.authUserMsisdn], keys[Cons.classOfService], keys[Cons.tariffPlan], keys[Cons.KorOrNot]) = ("en", Number, "prepaid", "Plimo", "1");
            keys[Cons.loggedInUserKorAccessToken] = keys[Cons.loggedInUserEu2Token] = access;
            keys[Cons.loggedInUserKorRefreshAccessToken] = keys[Cons.loggedInUserEu2RefreshToken] = refresh;
        });
        store.Save();
        return folder;
    }
}
