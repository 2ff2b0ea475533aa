namespace Ovra.Operator.Home;

/// <summary>The Configuration document and the error reports.</summary>
sealed class HomeDesk
{
    public HomeDesk(LocalOperator local)
    {
        local.On(
            "prepareGetSplash",
            call => Answer.Ok(local.Documents.Get(call.Language, call.Header("X-Source-System") != "youth_nkn", call.Asked("hash")))
        );
        // Something can go wrong before anybody has signed in.
        local.On("prepareSendErrorDetails", _ => Answer.Ok(), withoutToken: true);
    }
}
