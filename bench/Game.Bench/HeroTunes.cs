using System.Reactive.Linq;
using Engine;
using Vandrix;

namespace Game.Bench;

/// <summary>
/// The music that specials bring. It is fetched when it is first heard, which costs one frame of an evening; figures of a match leave that out.
/// </summary>
internal static class HeroTunes
{
    private static int s_missing;

    public static bool AreHere => s_missing == 0;

    public static void Fetch()
    {
        string[] files = [.. KyMasterDataHero.GetRecordList()
            .Select(static hero => KyMasterDataSoundBgm.GetById(hero.bgm_id)?.bgm_file).OfType<string>().Distinct()];
        s_missing = files.Length;
        foreach (string file in files)
            YbAssetBundleLoaderEx.LoadAssetAsObservable<AudioClip>($"BGM/{file}", useMemoryCache: false)
                .Finally(static () => s_missing--)
                .Subscribe();
    }
}
