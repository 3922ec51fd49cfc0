using System.Collections;
using System.Reactive;
using System.Reactive.Disposables;
using System.Reactive.Linq;
using Main.Common;

namespace Vandrix;

/// <summary>Loads the pictures of stages that players have published.</summary>
public sealed class KyStageMakerPublishStageBannerLoader : Singleton<KyStageMakerPublishStageBannerLoader>
{
    private readonly Dictionary<int, Texture2D> m_dictTextureByStageId = [];
    private readonly HashSet<int> m_loadingStageIds = [];

    /// <param name="isForceDisplay">also for players who want no pictures in lists</param>
    public void LoadAndApplyTexture(RawImage image, int stageId, bool isForceDisplay, CompositeDisposable? disposables)
    {
        IObservable<Texture> texture = isForceDisplay || KyConfigParam.StageMakerIsShowStagePreviewInList
            ? Load(stageId).Catch(static (Exception _) => StageBanners.LoadFallback())
            : StageBanners.LoadFallback();
        disposables.Keep(texture.Subscribe(picture => StageBanners.Show(image, picture), static _ => { }));
    }

    /// <summary>They are loaded anew. One that somebody shows stays with it, also into a battle on the stage.</summary>
    public void ReleaseCacheTexture() => m_dictTextureByStageId.Clear();

    private IObservable<Texture> Load(int stageId) =>
        Streams.FromRoutine(() => WaitForOthers(stageId)).SelectMany(_ => loadPreviewTextureAsync(stageId));

    /// <summary>Who asks for the same picture a moment later gets it from the first one.</summary>
    private IEnumerator WaitForOthers(int stageId)
    {
        while (m_loadingStageIds.Contains(stageId)) yield return null;
    }

    private IObservable<Texture> loadPreviewTextureAsync(int stageId) => Observable.Defer(() =>
    {
        if (m_dictTextureByStageId.TryGetValue(stageId, out Texture2D? known)) return Observable.Return<Texture>(known);
        m_loadingStageIds.Add(stageId);
        return ObservableEngineWebRequest.GetBytes(KyStageMakerUtility.GetStageBannerUrl(stageId), false)
            .Select(bytes => (Texture)Keep(stageId, bytes))
            .Finally(() => m_loadingStageIds.Remove(stageId));
    });

    private Texture2D Keep(int stageId, byte[] encrypted)
    {
        byte[]? jpg = KyStageMakerUtility.TryRead(encrypted, KyStageMakerUtility.Decrypt);
        Texture2D? texture = jpg is null ? null : StageBanners.Decode(jpg);
        if (texture == null) throw new KyStageMakerExceptionInvalidData($"The picture of stage {stageId} can't be read.");
        m_dictTextureByStageId.Add(stageId, texture);
        return texture;
    }
}
