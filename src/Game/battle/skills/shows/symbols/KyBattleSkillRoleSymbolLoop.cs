using static Vandrix.MASTER_SOUND_ID;

namespace Vandrix;

/// <summary>A guild's sign while it lies: heroes of its role glow as long as they stand on it, and call out as they come.</summary>
public sealed class KyBattleSkillRoleSymbolLoop : KyBattleSkillRoleSymbol
{
    private const string TurningPart = "roll";

    private readonly Dictionary<int, AuraEffectState> auraList = [];

    public override void Set(int ownerUserId, int ownerRole)
    {
        base.Set(ownerUserId, ownerRole);
        auraList.Clear();
        if (SceneObject.TryGetComponent(out KyDestroyTimer? timer)) timer.OnEnd = HandOver;
    }

    protected override void TriggerEnterStep(Collider other)
    {
        if (other.SceneObject.TryGetComponent(out KyBattleHeroControl? hero) && TypeOf(hero) == symbolType && ShowAura(hero)) CallOut(hero);
    }

    /// <summary>Some heroes change their role.</summary>
    protected override void TriggerStayStep(Collider other)
    {
        if (!other.SceneObject.TryGetComponent(out KyBattleHeroControl? hero)) return;
        if (auraList.TryGetValue(hero.UserId, out AuraEffectState? aura))
        {
            if (aura.BeforeRole == TypeOf(hero)) return;
            aura.BeforeRole = TypeOf(hero);
        }
        if (TypeOf(hero) == symbolType) ShowAura(hero);
        else aura?.PlayOut();
    }

    protected override void TriggerExitStep(Collider other)
    {
        if (other.SceneObject.TryGetComponent(out KyBattleHeroControl? hero)) auraList.GetValueOrDefault(hero.UserId)?.PlayOut();
    }

    protected override void FrameStep()
    {
        foreach ((int userId, AuraEffectState aura) in auraList)
        {
            KyBattleHeroControl? hero = KyBattleController.GetPlayerHero(userId);
            if (hero != null && (hero.IsDead || hero.IsPenetrateWall)) aura.PlayOut();
        }
    }

    private static SymbolType TypeOf(KyBattleHeroControl hero) => ToSymbolType(hero.HeroReal.HeroRecordLink.hero_type);

    private static void CallOut(KyBattleHeroControl hero)
    {
        bool isLiberated = hero.Is(MASTER_HERO_ID.LR00)
            && hero.Hero.GetBuffDebuffListBySkillId((int)MASTER_CARD_ID.HR_PASSIVE49) is [{ IsEnable: true }, ..];
        MASTER_SOUND_ID group = isLiberated ? GetRandomLiberationVoiceGroupId() : GetRandomVoiceGroupId();
        if (isLiberated && group == VO_DEAD) hero.SendVoice("vo_lr00_dead04_lb", 0, 0, null, false);
        else if (hero.Is(MASTER_HERO_ID.TT00) && group == VO_TAUNT && TypeOf(hero) == SymbolType.Attacker)
            hero.SendVoice("vo_tt00_taunt02", 0, 0, null, false);
        else hero.SendVoice((int)group);
    }

    /// <returns>false for a hero without hips</returns>
    private bool ShowAura(KyBattleHeroControl hero)
    {
        if (auraList.TryGetValue(hero.UserId, out AuraEffectState? known))
        {
            known.PlayIn();
            return true;
        }
        Transform? hips = hero.Transform.FindDeepChild(ShowFx.Hips);
        if (hips == null) return false;
        var effect = SkillFx.Under(hips, GetAuraEffectName(symbolType)).Part<KyBattleFxInOutEffect>();
        if (effect == null) return true;
        effect.InactivateInsteadDestroyWhenOut = true;
        auraList[hero.UserId] = new AuraEffectState(effect) { BeforeRole = TypeOf(hero) };
        return true;
    }

    private void HandOver()
    {
        foreach (AuraEffectState aura in auraList.Values) aura.Remove();
        auraList.Clear();
        if (Manager is not { } manager) return;
        manager.Remove(ownerUserId);
        KyBattleSkillRoleSymbol? fading = forceDisable ? null : CreateNextStage(GetDisappearEffectName(symbolType));
        Transform? own = Transform.FindDeepChild(TurningPart), next = fading != null ? fading.Transform.Find(TurningPart) : null;
        if (own != null && next != null) next.Rotation = own.Rotation;
    }

    private sealed class AuraEffectState(KyBattleFxInOutEffect effect)
    {
        private bool m_hasPlayedOut;

        public SymbolType BeforeRole { get; set; }

        public void PlayIn()
        {
            if (effect != null) effect.PlayIn(true);
            m_hasPlayedOut = false;
        }

        public void PlayOut()
        {
            if (!m_hasPlayedOut && effect != null) effect.PlayOut(true, 0, false);
            m_hasPlayedOut = true;
        }

        /// <summary>For good.</summary>
        public void Remove()
        {
            if (effect == null) return;
            effect.InactivateInsteadDestroyWhenOut = false;
            if (effect.IsActive) PlayOut();
            else Destroy(effect.SceneObject);
        }
    }
}
