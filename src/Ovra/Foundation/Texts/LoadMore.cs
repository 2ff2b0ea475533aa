namespace Ovra.Foundation.Texts;

/// <summary>The label of a button that adds the next rows to a list.</summary>
public class LoadMore : KNSplashMngr
{
    public LoadMore()
    {
        key = "more";
        subkey = "more_how_loadmore";
    }
}
