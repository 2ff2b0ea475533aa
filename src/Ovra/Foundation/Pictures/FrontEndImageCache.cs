using Ovra.Backend;
using Ovra.Engine;

namespace Ovra.Foundation.Pictures;

/// <summary>Tells engineers where the pictures of each screen lie.</summary>
sealed class FrontEndImageCache
{
    public FrontEndImageCache(FEImageCacheUtils cache, Stage stage, DebugLog log) =>
        stage.Opened += _ => log.Write(nameof(FrontEndImageCache), cache.getSaveDirectory());
}
