/*
 * Attaches aura and unleash components to heroes and fills them from the colour sets and outline
 * settings kept here. The static methods are the way in and do nothing while the singleton is not
 * valid. SetupAura and SetupUnleash also need a player with a linked hero controller, and they
 * leave the component in the player's effect holder, where ChangeAuraColor finds the aura.
 * FrameStep waits for the stage and then copies its shadow colours into the shared sets once.
 */
namespace Vandrix;

/// <summary>Gives each player's hero its aura and its unleash burst, and holds the colours of all auras.</summary>
public sealed class KyBattleFxSetupper : Singleton<KyBattleFxSetupper>
{
    private const string UnleashEffect = "fx_hero_unleash00";

    /// <summary>With bloom, without it, and with bloom on machines that know no light brighter than white.</summary>
    public KyBattleFxHeroExecSkillParam m_heroExecSkillParam = new(), m_heroExecSkillParamLow = new(), m_heroExecSkillParamNonHdr = new();
    public List<HeroBigOutLineSetting> m_BigOutLineHeroSettingList = [];

    private readonly List<KyBattleFxHeroExecSkillAura> m_auraList = [];
    private EMapSettingAdaptState m_mapSettingAdaptState;

    public enum EMapSettingAdaptState { None = 0, Complete = 1 }

    public KyBattleFxHeroExecSkillParam HeroExecSkillParam => m_heroExecSkillParam;
    public KyBattleFxHeroExecSkillParam HeroExecSkillParamLow => m_heroExecSkillParamLow;
    public KyBattleFxHeroExecSkillParam HeroExecSkillParamNonHdr => m_heroExecSkillParamNonHdr;

    public static void SetupAura(KyBattlePlayer? aBattlePlayer)
    {
        if (IsValid && aBattlePlayer is not null && aBattlePlayer.IsHeroControllerLinked()) Instance.AddAura(aBattlePlayer);
    }

    /// <summary>An aura of its own for something that belongs to a hero; none without a battle's colours.</summary>
    public static KyBattleFxHeroExecSkillAura? AddAuraOf(KyBattleHeroControl owner, SceneObject thing)
    {
        if (!IsValid) return null;

        // This aura goes neither into m_auraList nor into an effect holder, so the caller must
        // keep it to change it later. Its outline has the normal width, as SetIsBigOutLine is not
        // called.
        var aura = thing.AddComponent<KyBattleFxHeroExecSkillAura>();
        aura.SetParam(owner.UserId, Instance.m_heroExecSkillParam, Instance.m_heroExecSkillParamLow, Instance.m_heroExecSkillParamNonHdr,
            owner.Hero.GroupId == (int)EGroupId.Blue);
        return aura;
    }

    public static void SetupUnleash(KyBattlePlayer? aBattlePlayer)
    {
        if (!IsValid || aBattlePlayer is null || !aBattlePlayer.IsHeroControllerLinked()) return;
        var unleash = aBattlePlayer.m_heroLink.SceneObject.AddComponent<KyBattleFxHeroUnleash>();
        // The template may be null; the component then follows the unleash without a burst.
        unleash.SetParam(aBattlePlayer, KyBattleFactory.GetEffectTemplate(UnleashEffect));
        aBattlePlayer.m_battlePlayerEffectHolder.m_battleFxHeroUnleash = unleash;
    }

    public static void ChangeAuraColor(KyBattlePlayer? aBattlePlayer, EGroupId aGroupId)
    {
        if (!IsValid || aBattlePlayer is null) return;
        KyBattleFxHeroExecSkillAura? aura = aBattlePlayer.m_battlePlayerEffectHolder.m_battleFxHeroExecSkillAura;
        if (aura != null) aura.ChangeTeamColor(aGroupId == EGroupId.Blue);
    }

    /// <summary>
    /// One matching entry is enough. With isSetByVariation and a variationSetList of 2 and 3,
    /// costume 2 gets the wide outline and costume 0 does not; without the flag the list is ignored
    /// and all costumes get it.
    /// </summary>
    public bool IsBigOutLine(int HeroId, int custumeId) => m_BigOutLineHeroSettingList.Exists(
        setting => setting.heroId == HeroId && (!setting.isSetByVariation || setting.variationSetList.Contains(custumeId)));

    protected override void FrameStep()
    {
        if (m_mapSettingAdaptState == EMapSettingAdaptState.Complete) return;
        if (!KyBattleController.IsReadyStage() || !KyStageHeroColorSetting.IsValid) return;
        // The auras hold these same objects, so materials bound from now on take the stage's
        // shadow, and those bound before take it with their next ApplyParameters.
        m_heroExecSkillParam.ShadowColor = KyStageHeroColorSetting.GetShadowColorBloom();
        m_heroExecSkillParamLow.ShadowColor = KyStageHeroColorSetting.GetShadowColorNonBloom();
        m_mapSettingAdaptState = EMapSettingAdaptState.Complete;
    }

    protected override void DestructionStep()
    {
        m_auraList.Clear();
        base.DestructionStep();
    }

    private void AddAura(KyBattlePlayer player)
    {
        KyBattleHeroControl control = player.m_heroControlLink;
        var aura = player.m_heroLink.SceneObject.AddComponent<KyBattleFxHeroExecSkillAura>();
        // Costume 0 is assumed when the player or hero info is missing.
        int heroId = player.GetHeroId(), costume = player.m_playerInfoLink?.heroInfo?.costumeNo ?? 0;
        // The outline widens with the aura only if the hero's parameters ask for it and
        // IsManualPlayer is false for its controller.
        bool widensWithAura = control.HeroParam.WidensWithAura && !KyBattleController.IsManualPlayer(control);
        aura.SetIsBigOutLine(IsBigOutLine(heroId, costume), widensWithAura);
        var settings = player.m_heroLink.GetComponent<KyBattleHeroParam>();
        // Without a KyBattleHeroParam on the hero the flag keeps its default of false, and the
        // skill flashes the body.
        if (settings != null) aura.IsHeroSkillColorChangeIgnored = settings.m_isIgnoreSpecialSkillColorChange;
        bool isBlue = player.m_groupId == (int)EGroupId.Blue;
        aura.SetParam(control.UserId, m_heroExecSkillParam, m_heroExecSkillParamLow, m_heroExecSkillParamNonHdr, isBlue);
        player.m_battlePlayerEffectHolder.m_battleFxHeroExecSkillAura = aura;
        m_auraList.Add(aura);
    }

    /// <summary>A hero that wears the wide outline, in all costumes or in some.</summary>
    [TemplateRecord]
    public sealed class HeroBigOutLineSetting
    {
        public int heroId;
        public bool isSetByVariation;
        public List<int> variationSetList = [];
    }
}
