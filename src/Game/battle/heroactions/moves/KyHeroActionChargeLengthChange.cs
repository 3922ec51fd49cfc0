using System.Collections;

namespace Vandrix;

/// <summary>A rush behind a box that strikes; the longer it is held, the farther it goes. Every client runs it.</summary>
public sealed class KyHeroActionChargeLengthChange(KySkillParamGrowth skillParamGrowth) : KyHeroAction
{
    private const float WallDistance = 1;

    /// <summary>How much of the downward speed is added to the speed ahead, to make up for it.</summary>
    private static readonly AnimationCurve powerCoefficientForGravity = new(
        new(1, 2), new(2, 1.4f), new(3, 1), new(4, 0.85f), new(5, 0.8f), new(7, 0.75f), new(8, 0.73f), new(10, 0.7f), new(15, 0.65f));

    private readonly float m_minCharge = skillParamGrowth.Skill01Param01, m_fullCharge = skillParamGrowth.Skill01Param02;
    private readonly float m_speed = skillParamGrowth.Skill01Param03, m_downward = skillParamGrowth.Skill01Param04;
    private float currentLocalTime;
    private Routine? moveHeroCoroutine;
    private BoxCollider? m_box;
    private bool m_isBroken;

    public float CalculationLength(float time) =>
        Maths.Lerp(Record.area_active, skillParamGrowth.AreaRange, m_fullCharge > 0 ? MathF.Min(1, time / m_fullCharge) : 1);

    public bool IsDoneMinCharge(float time) => time >= m_minCharge;

    protected override void StartInternal()
    {
        ResetParameters();
        Hero.Resettrg_hero_action_loop_end();
    }

    protected override void UpdateInternal(float elapsedTime)
    {
        currentLocalTime += elapsedTime;
        UpdateChargeState(currentLocalTime);
        if (IsDoneMinCharge(currentLocalTime)) ShowActionRangeByOverride(CalculationLength(currentLocalTime));
    }

    protected override void EndInternal(float totalElapsedTime, Vector3 fromPosition, Vector3 toPosition)
    {
        if (!IsDoneMinCharge(totalElapsedTime))
        {
            ResetParameters();
            return;
        }
        UpdateChargeState(totalElapsedTime);
        HideActionRange();
        Vector3 forward = ((toPosition - fromPosition) with { Y = 0 }).Normalized();
        StartMoveHero(totalElapsedTime, fromPosition, forward == Vector3.Zero ? Hero.Transform.Forward : forward);
        CountUse();
    }

    protected override void CancelInternal() => ResetParameters();

    private void ResetParameters()
    {
        currentLocalTime = 0;
        HideActionRange();
        UpdateChargeState(0);
    }

    private void UpdateChargeState(float time) =>
        Hero.HeroActionAfterCharge(time >= m_fullCharge * 2 / 3 ? 3 : time >= m_fullCharge / 3 ? 2 : 1);

    private void StartMoveHero(float totalElapsedTime, Vector3 fromPosition, Vector3 forward)
    {
        heroControl.StopRoutine(moveHeroCoroutine);
        if (m_box != null) EngineObject.Destroy(m_box.SceneObject);
        moveHeroCoroutine = heroControl.StartRoutine(MoveHeroCoroutine(totalElapsedTime, fromPosition, forward));
    }

    private IEnumerator MoveHeroCoroutine(float totalElapsedTime, Vector3 fromPosition, Vector3 forward)
    {
        m_box = CreateCollider("BM00_HA_collider", LayerId.Attack);
        var bullet = m_box.SceneObject.AddComponent<KyBattleSkillBullet>();
        bullet.timerType = TIMER.GAME;
        bullet.SetCollider(m_box);
        bullet.Setup(heroControl, skillParamGrowth, null, 0, 0);
        heroControl.Warp(fromPosition, Maths.LookRotation(forward), updateTargetPosition: false);
        Hero.HeroActionAfter();

        m_isBroken = false;
        heroControl.OnPushFromDamageCallback = BreakOff;
        Vector3 push = forward * (m_speed + m_downward * powerCoefficientForGravity.Evaluate(m_downward)) - Vector3.UnitY * m_downward;
        float left = m_speed > 0 ? (CalculationLength(totalElapsedTime) - Record.area_param3) / m_speed : 0;
        while (left > 0)
        {
            yield return null;
            if (m_isBroken) break;
            left -= Hero.deltaTime;
            Vector3 head = Position + Vector3.UnitY * Hero.Height;

            // A cross-fade that is still running holds the state of the rush back.
            bool isRushing = Hero.IsHeroActionAfter() || Hero.IsHeroActionAfterTrigger();
            if (!isRushing || Physics.RayCast(head, forward, out _, WallDistance, LayerFlag.DefaultAndStageCollider)) break;
            heroControl.SetPushSpeedOverride(push);
        }
        EngineObject.Destroy(m_box.SceneObject);
        Hero.trg_hero_action_loop_end();
        heroControl.OnPushFromDamageCallback = null;
    }

    private void BreakOff(bool isGuarded)
    {
        if (isGuarded) return;
        heroControl.SetPushSpeedOverride(Vector3.Zero);
        m_isBroken = true;
    }

    private BoxCollider CreateCollider(string objectName, int layerID)
    {
        var box = new SceneObject(objectName) { Layer = layerID }.AddComponent<BoxCollider>();
        box.Transform.SetParent(heroControl.Transform, keepWorldPlacement: false);
        box.IsTrigger = true;
        box.Size = new Vector3(Record.area_param2, Hero.Height, Record.area_param3);
        box.Center = box.Size with { X = 0 } / 2;
        return box;
    }
}
