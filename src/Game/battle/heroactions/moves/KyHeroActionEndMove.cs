using System.Collections;

namespace Vandrix;

/// <summary>Slides the hero to the circle, fast at first and ever slower. The owner tells its copies the two ends of the way.</summary>
/// <param name="actionParameter">seconds to charge; seconds to the longest way; metres a second</param>
public class KyHeroActionEndMove(KySkillParamGrowth.Parameter actionParameter)
    : ReachingAction(actionParameter.param1, actionParameter.param2)
{
    private readonly float m_AttackMoveSpeed = actionParameter.param3;
    private Routine? m_ExecuteHeroAction_UpdateMove;
    private KyBattleHeroControl.MoveSlideInfo? m_slide;
    private Vector3 direction;
    private float distance, covered, timer, timerMax;

    protected override bool ReleasesWhenFull => false;

    protected bool HasArrived => timer <= 0;

    public override void Dispose()
    {
        Stop();
        base.Dispose();
    }

    public override void SendSkillForSync(Vector3 position, Vector3 to, float attackRate, int attribute, int targetId, int targetType) =>
        ExecuteHeroAction(position, to);

    protected override void EndInternal(float totalElapsedTime, Vector3 fromPosition, Vector3 toPosition)
    {
        HideActionRange();
        if (totalElapsedTime < chargeTime) return;
        SetHeroDirection(toPosition);
        if (!heroControl.IsLocalPlayer) return;
        Vector3 from = Position, to = Ahead(currentDistanceToTarget);
        ExecuteHeroAction(from, to);
        TellCopies(from, to, 0, 0);
    }

    /// <summary>Asked in each frame of the slide.</summary>
    /// <returns>whether the slide is over, although the hero is still in the state</returns>
    protected virtual bool UpdateLanding() => false;

    protected virtual void ExecuteHeroAction(Vector3 from, Vector3 to)
    {
        Hero.HeroActionAfter();
        CountUse();
        Stop();
        m_ExecuteHeroAction_UpdateMove = heroControl.StartRoutine(ExecuteHeroAction_UpdateMove(from, to));
    }

    private IEnumerator ExecuteHeroAction_UpdateMove(Vector3 from, Vector3 to)
    {
        while (!Hero.IsHeroActionAfter())
        {
            // A blow has come between the release and its state.
            if (!Hero.IsHeroActionAfterTrigger()) yield break;
            yield return null;
        }
        BeginSlide(from, to);
        do
        {
            yield return null;
            timer = MathF.Max(0, timer - Hero.deltaTime);
        }
        while (Hero.IsHeroActionAfter() && !UpdateLanding());
        EndSlide();
    }

    private void BeginSlide(Vector3 from, Vector3 to)
    {
        direction = (to - from).Normalized();
        distance = MathF.Min(Vector3.Distance(from, to), maxDistance);
        covered = 0;
        timer = timerMax = m_AttackMoveSpeed > 0 ? distance / m_AttackMoveSpeed : 0;
        m_slide = new KyBattleHeroControl.MoveSlideInfo { owner = this, cancelable = true, onUpdate = UpdateSpeed };
        heroControl.Pushes.Slide(m_slide);
        BeginTravel(from);
    }

    private void UpdateSpeed(KyBattleHeroControl.MoveSlideInfo slide, float dt)
    {
        if (dt <= 0 || timerMax <= 0) return;
        float left = timer / timerMax, now = distance * (1 - left * left * left);
        slide.speed = direction * ((now - covered) / dt);
        covered = now;
    }

    private void EndSlide()
    {
        if (m_slide is null) return;
        heroControl.Pushes.EndSlidesOf(this);
        m_slide = null;
        EndTravel();
    }

    private void Stop()
    {
        heroControl.StopRoutine(m_ExecuteHeroAction_UpdateMove);
        EndSlide();
    }
}
