namespace Vandrix;

// Dressing fresh effects, choosing names, colours and voices, and leaving the battle.
public static partial class KyBattleUtility
{
    private const string SkillEffectPrefix = "fx_skill_";

    /// <summary>For each hero id the effects that it shows under other names.</summary>
    public static readonly Dictionary<int, OverrideSkillEffectNameProperty> OverrideSkillNameProperties = [];

    /// <summary>What a hero says in place of its usual line, by the skill's row and the hero.</summary>
    private static readonly Dictionary<(int SkillId, int HeroId), string> s_replacedVoices = [];

    // Effects. Each of these reaches all parts of the effect, the hidden ones too, and does nothing without one.

    public static void AdaptTeamColor(SceneObject? aGo, int aGroupId) => AdaptTeamColor(aGo, (EGroupId)aGroupId);

    public static void AdaptTeamColor(SceneObject? aGo, EGroupId aGroupId)
    {
        if (aGroupId is not (EGroupId.Blue or EGroupId.Red)) return;
        foreach (ITeamColorEffectHandler handler in Parts<ITeamColorEffectHandler>.Of(aGo)) handler.SetTeamColor(aGroupId);
    }

    public static void AdaptColorFilterOwner(SceneObject? aGo, int aOwnerId, int aGroupId, bool aDisableInReplay)
    {
        foreach (KyBattleColorFilter filter in Parts<KyBattleColorFilter>.Of(aGo)) filter.SetOwner(aOwnerId, aGroupId, aDisableInReplay);
    }

    public static void AdaptAttributeColor(SceneObject? aGo, EAttributeType aAttributeType)
    {
        if (aAttributeType == EAttributeType.None) return;
        foreach (var setting in Parts<KyBattleFxAttributeColorSettingProperty>.Of(aGo)) setting.AdaptProperty(aAttributeType);
    }

    public static void AdaptSkillTypeColor(SceneObject? aGo, EAttributeType aAttributeType, KySkillParamGrowth? aSkillParamGrowth)
    {
        if (aSkillParamGrowth?.SkillParamLink is not { file.Length: > 0 } record) return;
        foreach (var setting in Parts<KyBattleFxSkillTypeColorSettingProperty>.Of(aGo))
            setting.AdaptProperty(aAttributeType, record.file.Split('_')[0]);
    }

    public static void AdaptSkillFxCollider(SceneObject? aGo, KyBattleHeroControl? aHeroControl, KySkillParamGrowth? aSkillParamGrowth,
        int aCardSlotNo, bool aIsSpecial)
    {
        if (aHeroControl == null || aSkillParamGrowth is null) return;
        foreach (KyBattleSkillFxCollider collider in Parts<KyBattleSkillFxCollider>.Of(aGo))
            collider.RegistEmitter(aHeroControl, aSkillParamGrowth, aCardSlotNo, aIsSpecial);
    }

    public static void AdaptFxSubObject(SceneObject? aGo, KyBattleHeroControl? aHeroControl, KySkillParamGrowth? aSkillParamGrowth,
        int aCardSlotNo, bool aIsSpecial, EGroupId aGroupId, EAttributeType aAttributeType)
    {
        if (aHeroControl == null || aSkillParamGrowth is null) return;
        foreach (KyBattleFxSubObject part in Parts<KyBattleFxSubObject>.Of(aGo))
            part.SetParam(aHeroControl, aSkillParamGrowth, aCardSlotNo, aIsSpecial, aGroupId, aAttributeType);
    }

    /// <summary>
    /// Clips name a skill's effects in general, as "fx_skill_" with a word and a numbered ending. This puts the skill's own word in,
    /// and prefers the hero's own look of it where the skill has one and that is loaded.
    /// </summary>
    public static string GetSkillEffectName(
        string aEffectName, KyMasterDataCardSkillRecord? aSkillRecord, KyBattleHeroControl? aHero, int aSlotNo)
    {
        string name = aEffectName;
        bool isCommon = name.StartsWith(SkillEffectPrefix + "base_", StringComparison.Ordinal);
        if (aSkillRecord is { file.Length: > 0 } record && name.StartsWith(SkillEffectPrefix, StringComparison.Ordinal) && !isCommon)
            name = record.file.StartsWith("fx_", StringComparison.Ordinal) ? record.file : GetOwnName(record, EndingOf(name), aHero);
        if (aHero == null || !OverrideSkillNameProperties.TryGetValue(aHero.HeroId, out OverrideSkillEffectNameProperty? other))
            return name;
        if (other.isHSOnly && !aHero.IsRemainSpecialSkillEndTime()) return name;
        foreach (EffectNameProperty pair in other.effectNameProperties)
            if (pair.beforeName == name) return pair.afterName;
        return name;
    }

    // Colours

    public static Color GetTeamColor(KyBattleObject battleObject) => GetTeamColor(battleObject.m_GroupId);
    public static Color GetTeamUINameColor(int aGroupId) => KyColorDefine.GetTeamUINameColor(aGroupId);
    public static Color GetChatColor(EChatColor chatColor, float random0_1) => KyColorDefine.GetChatMessageColor(chatColor, random0_1);
    public static Color GetChatOutlineColor(EChatColor chatColor, float random0_1) =>
        KyColorDefine.GetChatMessageOutlineColor(chatColor, random0_1);

    public static Color GetTeamColor(int aGroupId) => (EGroupId)aGroupId switch
    {
        EGroupId.None => Color.Black,
        EGroupId.Blue or EGroupId.Free => KyColorDefine.GetTeamSideColorIcon((EGroupId)aGroupId),
        _ => KyColorDefine.GetTeamSideColorIcon(EGroupId.Red),
    };

    // Voices

    /// <summary>A line of the player's hero; none when it has none of that group, or this client is not to hear it.</summary>
    /// <param name="otherThenThis">what it said last: said again only when there is nothing else</param>
    public static KyMasterDataSoundVoiceRecord? GetVoiceRecordRandom(KyBattlePlayer? aBattlePlayer, int aGroupId,
        KyMasterDataSoundVoiceRecord? otherThenThis = null)
    {
        if (aBattlePlayer is null || KyMasterDataSoundVoice.GetVoiceGroup(aBattlePlayer.GetHeroId(), aGroupId) is not { } group)
            return null;
        bool isHeard = (MASTER_SOUND_ID)group.PlayTarget switch
        {
            MASTER_SOUND_ID.PLAYTARGET_SELF => aBattlePlayer.IsOwner(),
            MASTER_SOUND_ID.PLAYTARGET_FRIEND => aBattlePlayer.IsFriend(),
            MASTER_SOUND_ID.PLAYTARGET_ENEMY => !aBattlePlayer.IsFriend(),
            MASTER_SOUND_ID.PLAYTARGET_SELF_ENEMY => aBattlePlayer.IsOwner() || !aBattlePlayer.IsFriend(),
            _ => true,
        };
        return isHeard ? group.GetRecordRandom(otherThenThis) ?? otherThenThis : null;
    }

    public static string GetReplaceSkillVoice(string voiceName, int groupId, int heroId, KySkillParamGrowth? skill) =>
        s_replacedVoices.GetValueOrDefault((skill?.SkillParamLink?.id ?? 0, heroId), voiceName);

    // The screen

    /// <param name="isReturnLobby">a player who came from the lobby goes back there in place of the home</param>
    public static void ChangeSceneWithCloseTransition(string sceneName, bool isShowTips, bool isReturnLobby) =>
        KySceneManager.Instance.ChangeSceneWithCloseTransition(TakeDestination(sceneName, isReturnLobby), isShowTips);

    public static void ChangeSceneWithCloseTransitionBlack(string sceneName, bool isReturnLobby) =>
        KySceneManager.Instance.ChangeSceneWithCloseTransitionBlack(TakeDestination(sceneName, isReturnLobby), false);

    public static void ChangeSceneWithCloseTransitionWhite(string sceneName, bool isReturnLobby) =>
        KySceneManager.Instance.ChangeSceneWithCloseTransitionWhite(TakeDestination(sceneName, isReturnLobby), false);

    public static void CloseChat()
    {
        KyBattleGuiChatManager.SetIsShowTriggerAll(false);
        KyBattleGuiChatManager.CloseStampWindow();
    }

    /// <summary>There is no stick while the computer plays for the player.</summary>
    public static void UpdateInputStickVisibleForAi()
    {
        KyBattleHeroControl? hero = KyBattleController.GetLocalHeroControl();
        if (hero != null && hero.IsEnableAI) KyBattleController.HideInputStick();
        else if (!KyBattleController.IsGameEnded) KyBattleController.ShowInputStick();
    }

    private static string TakeDestination(string sceneName, bool isReturnLobby)
    {
        bool goesToLobby = isReturnLobby && KyGameStatus.Instance.IsBattleFromLobby && sceneName == "Main";
        KyGameStatus.Instance.IsBattleFromLobby = false;
        return goesToLobby ? "Lobby" : sceneName;
    }

    private static ReadOnlySpan<char> EndingOf(string name)
    {
        int last = name.LastIndexOf('_');
        return last >= SkillEffectPrefix.Length - 1 && name.Length > last + 1 && char.IsAsciiDigit(name[last + 1])
            ? name.AsSpan(last) : "";
    }

    private static string GetOwnName(KyMasterDataCardSkillRecord record, ReadOnlySpan<char> ending, KyBattleHeroControl? hero)
    {
        string common = string.Concat(SkillEffectPrefix, record.file, ending);
        if (record.is_hero_fx == 0 || hero == null || hero.BattlePlayer is not { } player) return common;
        string costume = record.IsHeroFx2() ? $"{player.m_playerInfoLink?.heroInfo?.costumeNo:D2}" : "";
        string own = $"fx_{player.GetHeroShortcutName()}{costume}_skill_{record.file}{ending}";
        return KyBattleFactory.IsEffectTemplateContains(own) ? own : common;
    }

    /// <summary>The effects that one hero shows under other names, always or only during its special.</summary>
    [TemplateRecord]
    public sealed class OverrideSkillEffectNameProperty
    {
        public int heroID;
        public bool isHSOnly;
        public List<EffectNameProperty> effectNameProperties = [];
    }

    /// <summary>An effect's usual name, and the one in its place.</summary>
    [TemplateRecord]
    public sealed class EffectNameProperty
    {
        public string beforeName = "", afterName = "";
    }

    /// <summary>Finds the components of one type in an effect.</summary>
    private static class Parts<T> where T : class
    {
        // PERF: every hit dresses an effect, so the search fills one list; its result is copied only when there is any.
        private static readonly List<T> s_found = [];

        public static T[] Of(SceneObject? effect)
        {
            if (effect == null) return [];
            effect.GetComponentsInChildren(s_found, includeInactive: true);
            T[] found = [.. s_found];
            s_found.Clear();
            return found;
        }
    }
}
