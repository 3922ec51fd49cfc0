using System.Reactive.Disposables;
using Main.Common;

namespace Vandrix;

/// <summary>Loads the pictures of stages that players have published.</summary>
public sealed class KyStageMakerPublishStageBannerLoader : Singleton<KyStageMakerPublishStageBannerLoader>
{
    public void LoadAndApplyTexture(RawImage image, int stageId, bool isForceDisplay, CompositeDisposable? disposables) =>
        throw new NotSupportedException();
}
