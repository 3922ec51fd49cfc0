/*
 * Keeps one Loop for each registered player and setting, and brings that player's effect into line
 * with its buffs once a frame. RegistPlayer builds the loops from m_settings, so the settings have
 * to be filled first. FrameStep then lets each loop compare what the hero's entries ask for with
 * what they asked for a frame earlier, and begin, end or hide its effect. The static calls from
 * outside do nothing while the singleton is not valid.
 */
namespace Vandrix;

/// <summary>
/// Shows on each hero the looping effects of its buffs and debuffs: one for each setting, however many entries ask for it.
/// </summary>
public sealed class KyBattleBuffDebuffEffectManager : Singleton<KyBattleBuffDebuffEffectManager>
{
    public List<KyBattleBuffDebuffEffectSetting> m_settings = [];

    /// <summary>
    /// Two players with five settings make ten loops. Register a player once only, as a second call
    /// would add a second set and so show each effect twice.
    /// </summary>
    private readonly List<Loop> m_loops = [];

    public static void RegistPlayer(KyBattlePlayer player)
    {
        if (IsValid) Instance.m_loops.AddRange(Instance.m_settings.Select(setting => new Loop(player, setting)));
    }

    /// <summary>To be called while the hero is still there.</summary>
    public static void UnregistPlayer(KyBattlePlayer player)
    {
        if (!IsValid) return;
        // Effects go first, since only the loop holds them, and the loops in a second pass,
        // because a list must not shrink while it is enumerated.
        foreach (Loop loop in Instance.m_loops)
            if (loop.Player == player) loop.Remove();
        Instance.m_loops.RemoveAll(loop => loop.Player == player);
    }

    /// <summary>Hides one effect of a player while its entries go on, or shows it again.</summary>
    public static void EnableUniqueEffect(KyBattlePlayer? aBattlePlayer, string aEffectName, bool aIsEnable)
    {
        if (!IsValid) return;
        // Matches the setting's plain effectName, even where a manual or costume name is on show.
        // The flag is only stored here; the next Update applies it, and it outlasts the end of the
        // effect.
        foreach (Loop loop in Instance.m_loops)
            if (loop.Player == aBattlePlayer && loop.Setting.effectName == aEffectName) loop.IsAllowed = aIsEnable;
    }

    /// <summary>After the hero has changed its size.</summary>
    public static void ResetBuffEffectBaseAttachPosY(KyBattlePlayer? player)
    {
        if (!IsValid) return;
        foreach (Loop loop in Instance.m_loops)
            if (loop.Player == player) loop.ResetHeight();
    }

    protected override void FrameStep()
    {
        foreach (Loop loop in m_loops) loop.Update();
    }

    private sealed class Loop(KyBattlePlayer player, KyBattleBuffDebuffEffectSetting setting)
    {
        private SceneObject? m_effect;
        private bool m_isWanted, m_isHidden;

        public KyBattlePlayer Player => player;
        public KyBattleBuffDebuffEffectSetting Setting => setting;
        public bool IsAllowed { get; set; } = true;

        public void Update()
        {
            bool isWanted = IsAskedFor();
            // Acts on changes only. If one of two matching entries ends, the effect runs on
            // untouched; if Begin finds no effect, it is not tried again until the entries have
            // lapsed and returned.
            if (isWanted && !m_isWanted) Begin();
            else if (!isWanted && m_isWanted) End();
            m_isWanted = isWanted;
            if (m_effect == null) return;

            // An effect that is still held here means IsAskedFor was true in this frame, so the
            // hero is linked.
            KyBattleHero body = player.m_heroLink;
            // Friends go on seeing the effects of a hidden or invisible hero; the other two
            // conditions hide them from both sides.
            bool isHidden = !IsAllowed || body.IsBM00HS || (!player.IsFriend() && (body.IsHide() || body.IsInvisible()));
            if (isHidden != m_isHidden) SetHidden(isHidden);
        }

        public void Remove()
        {
            if (m_effect != null) Destroy(m_effect);
        }

        public void ResetHeight()
        {
            if (m_effect.Part<KyAttachPosition>() is var attach && attach != null) attach.ResetFollowY();
        }

        private bool IsAskedFor()
        {
            if (!player.IsHeroControllerLinked() || player.IsDead() || KyBattleController.IsGameEnded) return false;
            foreach (KyBattleObjectBuffDebuff entry in player.m_heroLink.GetBuffDebuffList())
                if (setting.Shows(entry)) return true;
            return false;
        }

        private void Begin()
        {
            KyBattleHero body = player.m_heroLink;
            // A bone wins over a named transform. With neither, or if the search finds nothing,
            // the effect hangs on the body: height 2 and ratio 0.5 put it 1 up.
            Transform? holder = setting.IsAttachBone ? body.HeroAnimation.FindTransform(setting.AttachBone)
                : setting.IsAttachTransform ? body.Transform.Find(setting.TransformName)
                : null;
            string name = setting.GetEffectNameOrVariationEffectName(KyBattleController.IsManualPlayer(body),
                body.HeroAnimation.HeroVariation);
            Vector3 offset = holder != null ? Vector3.Zero : Vector3.UnitY * (body.Height * setting.heightRatio);
            m_effect = SkillFx.Under(holder != null ? holder : body.Transform, name, offset: offset);
            // Must be reset, or a value left by an effect that ended hidden would keep Update from
            // hiding this one.
            m_isHidden = false;
            if (m_effect == null) return;

            KyBattleUtility.AdaptTeamColor(m_effect, body.GroupColorId);
            m_effect.SendPlayIn(true);
            if (setting.isFollowBone) Follow(m_effect.GetOrAddComponent<KyAttachPosition>(), body);
            if (!player.m_heroControlLink.Rule.BecomesGiant || !name.Contains("fx_jn00_buf", StringComparison.Ordinal)) return;
            var ownSize = m_effect.AddComponent<KyBattleFxNegateScale>();
            ownSize.SetHero(player.m_heroControlLink);
            ownSize.SetOffsetPos(Vector3.UnitY * 0.8f);
        }

        private void Follow(KyAttachPosition attach, KyBattleHero body)
        {
            attach.AttachTransform = body.Transform;
            attach.FollowParam = new FollowParam
            {
                followTransform = body.HeroAnimation.FindTransform(setting.followBone),
                followInter = setting.GetFollowInter(player.GetHeroId()),
                flag = setting.followFlag,
                isIgnoreTimeScale = setting.isIgnoreFollowTimeScale,
            };
            attach.InitFollowY();
        }

        private void End()
        {
            // A hidden effect is destroyed at once. A visible one may play out, and if it does,
            // the loop just lets go of it, so that Begin can start a new one meanwhile.
            if (m_effect != null && (m_isHidden || !m_effect.SendPlayOut(true))) Destroy(m_effect);
            m_effect = null;
        }

        private void SetHidden(bool isHidden)
        {
            m_isHidden = isHidden;
            if (setting.hideType == BuffDebuffEffectHideType.ScaleOnly)
                m_effect!.Transform.LocalScale = isHidden ? Vector3.Zero : Vector3.One;
            else foreach (Renderer renderer in m_effect!.GetComponentsInChildren<Renderer>(true)) renderer.Enabled = !isHidden;
        }
    }
}
