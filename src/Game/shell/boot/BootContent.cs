namespace Boot;

/// <summary>
/// The tables and texts that the boot scene shows. The tables themselves outlive it, so its gate cannot stand on their object.
/// </summary>
public sealed class BootContent : Component, XeIsReady
{
    /// <summary>They stay loaded: the scenes that follow need them too.</summary>
    private static readonly TEXT_GROUP_INDEX[] s_texts =
    [
        TEXT_GROUP_INDEX.MAIN, TEXT_GROUP_INDEX.COMMON, TEXT_GROUP_INDEX.HERO, TEXT_GROUP_INDEX.CARD,
    ];

    /// <summary>For what begins without the boot scene: brings the managers that outlive scenes, and then these tables and texts.</summary>
    public static BootContent Bring()
    {
        if (!KyGameStatus.IsValid) EngineObject.Copy(Resources.Load<SceneObject>("system/StaticSystem")!);
        YbAssetBundleLoaderEx.Instance.IsApplicationReady = true;
        return new SceneObject(nameof(BootContent)).AddComponent<BootContent>();
    }

    public bool IsReady() =>
        KyMasterDataHero.Instance.IsReady()
            && KyMasterDataCard.Instance.IsReady()
            && KyMasterDataCardSkill.Instance.IsReady()
            && s_texts.All(KyMasterDataText.IsTextReady);

    protected override void StartStep() => Array.ForEach(s_texts, KyMasterDataText.RequestLoad);
}
