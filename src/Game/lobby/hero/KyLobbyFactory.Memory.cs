namespace Vandrix;

// A hero of the lounge does not fight: motions and sounds that it never uses go at once, and the rest when the last of its kind leaves.
public sealed partial class KyLobbyFactory
{
    /// <summary>The costumes whose clips have been gone through, by hero. Clips are shared.</summary>
    private readonly Dictionary<int, HashSet<int>> m_removedUnuseAnimationClipHeroInfo = [];

    // Parts of the names of what stays. An empty one stays in all.
    private string[] m_useAnimationNames = [], m_useSeNames = [], m_useVoiceNames = [];

    public void ReleaseHeroResources(KyLobbyHeroControl aHeroControl)
    {
        if (aHeroControl.Renderer == null || aHeroControl.BattlePlayer is not { } player || !player.IsValid()) return;
        string file = player.GetHeroShortcutName();
        bool isShared = file == m_arrivingFile;
        foreach (KyBattleHeroControl other in KyBattleController.GetAllPlayer())
        {
            if (other.UserId == player.m_id || other.BattlePlayer.GetHeroShortcutName() != file) continue;
            if (other.CostumeNo == aHeroControl.CostumeNo) return;
            isShared = true;
        }
        string model = ModelOf(file, aHeroControl.CostumeNo);
        m_heroTemplates.Remove(model);
        YbAssetBundleLoaderEx.Instance.ClearMemoryCacheByPattern(model);
        if (isShared) return;
        ReleaseSounds(file);
        ReleaseEffects(file);
    }

    private static string[] Fragments(ref string[] names, TEXT_ID_LOBBY text) =>
        names.Length > 0 ? names : names = KyMasterDataText.GetText(text).Split(',');

    private static bool IsKept(string name, string[] fragments) =>
        Array.Exists(fragments, part => name.Contains(part, StringComparison.Ordinal));

    /// <summary>Trimming has counted each hero's hold on its banks off: the last one to leave lets go for all.</summary>
    private void ReleaseSounds(string file)
    {
        if (m_heroSoundBanks.RemoveAll(name => name == file) == 0) return;
        KyAudioManager.ReleaseSE(file);
        KyAudioManager.ReleaseVoice(file);
    }

    private void ReleaseEffects(string file)
    {
        string package = $"Fx/fx_{file}_pack";
        if (YbAssetBundleLoaderEx.GetAssetNamesInLoadedPackage(package) is { } effects)
        {
            foreach (EngineObject effect in effects) ForgetEffect(effect.Name);
            m_LoadedEffectName.Remove(file);
        }
        YbAssetBundleLoaderEx.Instance.ClearMemoryCacheByPattern(package);
    }

    private void Trim(KyLobbyHeroControl hero, string file)
    {
        if (!m_removedUnuseAnimationClipHeroInfo.TryGetValue(hero.HeroId, out HashSet<int>? costumes))
            m_removedUnuseAnimationClipHeroInfo[hero.HeroId] = costumes = [];
        if (costumes.Add(hero.CostumeNo))
        {
            ClearUnusedClips(hero.Hero.HeroAnimation);
            if (hero.VarideControl != null) ClearUnusedClips(hero.VarideControl.m_heroVaride.HeroAnimation);
        }
        if (KyAudioManager.GetLoadedSENames(file) is { } sounds)
            KyAudioManager.ReleaseSEClips(file, Unused(sounds, Fragments(ref m_useSeNames, TEXT_ID_LOBBY.TX_LOBBY_USE_SE_NAMES)));
        if (KyAudioManager.GetLoadedVoiceNames(file) is { } voices)
            KyAudioManager.ReleaseVoiceClips(file, Unused(voices, Fragments(ref m_useVoiceNames, TEXT_ID_LOBBY.TX_LOBBY_USE_VOICE_NAMES)));
    }

    private static List<string> Unused(List<string> names, string[] fragments) => names.FindAll(name => !IsKept(name, fragments));

    private void ClearUnusedClips(KyBattleHeroAnimation animation)
    {
        Animator? animator = animation.GetComponent<Animator>();
        if (animator == null || animator.Controller == null) return;
        string[] used = Fragments(ref m_useAnimationNames, TEXT_ID_LOBBY.TX_LOBBY_USE_ANIMATION_NAMES);
        foreach (AnimationClip clip in animator.Controller!.Clips)
            if (!IsKept(clip.Name, used)) clip.ClearTracks();
    }
}
