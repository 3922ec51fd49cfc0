/*
 * Launches flyers on the owner's client while the action is held. The constructor builds and seats
 * them, and UpdateInternal counts time, refreshes the marked enemy and passes it to Launch, which
 * gives it to the first flyer that is ready. The flyers then act on their own; ending or
 * cancelling the action removes the mark but does not call them back. The defence factor is worked
 * out from how many are away at the moment of asking.
 */
namespace Vandrix;

/// <summary>While held, sends the hero's six flyers at an enemy, one after another. Each that is away lowers the hero's defence.</summary>
public sealed class KyHeroActionFunnelControl : MarkingAction
{
    /// <summary>
    /// Measured both up and down from the hero.
    /// </summary>
    private const float HeightLimit = 5.5f;

    /// <summary>
    /// Sets the order of Funnels and with it who leaves first. Seats and models go by the id's
    /// number, so changing this order does not move a flyer to another seat.
    /// </summary>
    private static readonly WING_ID[] wing_using_order = [WING_ID.F, WING_ID.A, WING_ID.E, WING_ID.B, WING_ID.D, WING_ID.C];

    private readonly List<float> m_SkillParamBuffer = [];
    private readonly float m_launch_interval_first, m_launch_interval, m_heroDefBase;
    private float m_CurrentChargeTime;
    private bool m_isFirstUse = true;
    /// <summary>
    /// Next place on the circle, 0 to 5. StartInternal leaves it alone, so a new hold goes on round
    /// the circle from the last place.
    /// </summary>
    private int m_attack_round_num;

    public KyHeroActionFunnelControl(KyBattleHeroControl owner, KySkillParamGrowth growth)
    {
        var seats = owner.GetComponentInChildren<KyHeroActionFunnelAttachPosHolder>();
        foreach (WING_ID id in wing_using_order)
        {
            var wing = SkillFx.At(Vector3.Zero, Quaternion.Identity, "fx_bd00_funnel_01", selfManage: true).Part<KyHeroActionFunnel>();
            // An effect without the flyer component is left out, so Funnels may hold fewer than
            // six.
            if (wing == null) continue;
            wing.Setup(owner, growth, (int)id, seats != null ? seats.GetAttachPosition((int)id) : null);
            Funnels.Add(wing);
        }
        m_launch_interval_first = growth.Skill02Param01;
        m_launch_interval = growth.Skill02Param02;
        m_SkillParamBuffer.AddEffect(growth.EffectAt(2));
        m_SkillParamBuffer.Add(growth.SkillParamLink!.id);
        // The share of defence lost for each flyer away. If the parameter were 50 and def_min
        // 1000, that is 0.05, and four away would give a factor of 1 - 4 * 0.05 = 0.8.
        m_heroDefBase = growth.Skill03Param01 / owner.HeroReal.HeroRecordLink.def_min;
    }

    public enum WING_ID { A, B, C, D, E, F, TOTAL }

    /// <summary>In the order in which they leave.</summary>
    public List<KyHeroActionFunnel> Funnels { get; } = [];

    /// <summary>The factor on the hero's defence.</summary>
    public float heroDefDownRatio => MathF.Max(0, 1 - m_heroDefBase * GetUseWingNum());

    public int GetUseWingNum()
    {
        int away = 0;
        foreach (KyHeroActionFunnel wing in Funnels)
            if (!wing.IsReady()) away++;
        return away;
    }

    public KyHeroActionFunnel? GetFreeFunnel() => Funnels.Find(static wing => wing.IsReady());
    public void SpecialSkill() => Funnels.ForEach(static wing => wing.SpecialSkill());

    public override void Dispose()
    {
        base.Dispose();
        foreach (KyHeroActionFunnel wing in Funnels)
        {
            if (wing == null) continue;
            // Dispose before Destroy: the flyer still has to leave the owner's companions and
            // restore its seat.
            wing.Dispose();
            EngineObject.Destroy(wing.SceneObject);
        }
        Funnels.Clear();
    }

    protected override void StartInternal()
    {
        m_CurrentChargeTime = 0;
        m_SkillTarget = null;
        m_isFirstUse = true;
        ShowActionRange();
    }

    protected override void UpdateInternal(float elapsedTime)
    {
        if (!heroControl.IsLocalPlayer) return;
        // Time runs on without a target, so an enemy found late is attacked at once if the
        // interval has already passed.
        m_CurrentChargeTime += elapsedTime;
        UpdateSkillTarget();
        if (m_SkillTarget == null || m_CurrentChargeTime < (m_isFirstUse ? m_launch_interval_first : m_launch_interval)) return;
        KyHeroActionFunnel? wing = GetFreeFunnel();
        if (wing != null) Launch(wing);
        else heroControl.EndHeroAction(Position, m_SkillTarget.Transform.Position, -1);
    }

    protected override void EndInternal(float totalElapsedTime, Vector3 fromPosition, Vector3 toPosition)
    {
        Hero.HeroActionAfter();
        CancelInternal();
    }

    protected override void CancelInternal()
    {
        if (heroControl.IsLocalPlayer) Mark(null);
        HideActionRange();
    }

    /// <summary>The marked enemy stays marked, even when another comes nearer.</summary>
    private void UpdateSkillTarget()
    {
        List<KyBattleObject> candidates =
            heroControl.Search.GetSkillAttackRangeObject(Growth, Hero.Transform.Forward, Record.target, includeMuteki: true);
        // Goes backwards, because removing an entry shifts those behind it.
        for (int i = candidates.Count - 1; i >= 0; i--)
            if (!CanBeMarked(Companion.ControlOf(candidates[i]))) candidates.RemoveAt(i);
        Mark(m_SkillTarget != null && candidates.Contains(m_SkillTarget) ? m_SkillTarget : NearestOf(candidates));
    }

    /// <summary>
    /// The null test stands first since the tests after it read the enemy. A marked enemy that
    /// fails any of them loses its mark on the next update.
    /// </summary>
    private bool CanBeMarked(KyBattleHeroControl? enemy) =>
        enemy != null && !Flight.IsOutOfReach(enemy) && !enemy.IsVuvudiruStun() && !enemy.Hero.IsDeading()
        && MathF.Abs(enemy.Transform.Position.Y - Position.Y) <= HeightLimit;

    private void Launch(KyHeroActionFunnel wing)
    {
        m_isFirstUse = false;
        m_CurrentChargeTime = 0;
        // From here on a flyer that was idle no longer counts as ready, so the next launch finds
        // the one after it.
        wing.SetEnemy(Companion.ControlOf(m_SkillTarget), allowRemoteUpdate: false);
        wing.SetRoundIndex(m_attack_round_num);
        m_attack_round_num = (m_attack_round_num + 1) % (int)WING_ID.TOTAL;
        // The effect on the hero himself is sent only if the skill has one and it is not already
        // running, not anew with every flyer.
        if (Growth.GetSkillId(2) != 0 && !Hero.HasBuffDebuffBySkillId(Record.id)) Send(Hero, NewAttack(ATK_ATTR.NONE, m_SkillParamBuffer));
        // The copies learn of the new enemy through the sync, so it is asked for at once.
        heroControl.SetNeedSyncNow();
        CountUse();
    }
}
