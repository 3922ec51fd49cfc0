/*
 * StartSkill sets up the row, and for AA00 each further use moves the state on by one and shows
 * one more part. From STEP3 the last move is left to FrameStep, which forms the ring after
 * step4interval seconds. The end of the row's life, or its fall, sets FINISHED, and the next use
 * begins with a new row. For other heroes StartSkill leaves the state alone, so they get a new row
 * with each use.
 */
namespace Vandrix;

/// <summary>A row of clothes pegs lines up before the hero. One hero's row grows with every use, and at last forms a ring.</summary>
public sealed class KyBattleSkillShowTrumpSoldier : Component
{
    public const string EFFECT_OBJECT_NAME_FACE = "fx_skill_aa00_face_01";
    public const string EFFECT_OBJECT_NAME_TRUMP_SOLDIERS1 = "fx_skill_aa00_trump01";
    public const string EFFECT_OBJECT_NAME_TRUMP_SOLDIERS2 = "fx_skill_aa00_trump02";

    private const float Radius = 2, SecondsOfFall = 5;

    private KyBattleHeroControl owner = null!;
    private SceneObject? trumpSoldiersEffect;
    private float duration, step4interval, offset, timer;
    private bool isAA;
    private State state;

    private enum State { READY, STEP0, STEP1, STEP2, STEP3, STEP4, FINISHED }

    /// <param name="skillParam">seconds; seconds from the full row to the ring; how far ahead</param>
    public void StartSkill(KyBattleHeroControl heroControl, ref KySkillParamGrowth.Parameter skillParam)
    {
        owner = heroControl;
        (duration, step4interval, offset) = (skillParam.param1, skillParam.param2, skillParam.param3);
        // A further use at STEP3 does not change the state, but starts the wait for the ring
        // again.
        timer = 0;
        isAA = owner.Is(MASTER_HERO_ID.AA00);
        if (state is State.READY or State.FINISHED) ShowSoldiers();
        if (!isAA) return;
        ShowFx.Face(owner, EFFECT_OBJECT_NAME_FACE);
        ChangeNextState();
        ShowStep();
    }

    public void StopSkill()
    {
        if (isAA) state = State.FINISHED;
    }

    /// <summary>
    /// Relies on the order of the enum: READY + 1 is STEP0, so the first use after READY or
    /// FINISHED shows the first part.
    /// </summary>
    public void ChangeNextState() => state = state switch
    {
        State.FINISHED => State.STEP0,
        State.STEP3 or State.STEP4 => state,
        _ => state + 1,
    };

    protected override void FrameStep()
    {
        if (state != State.STEP3) return;
        timer += KyGameTimer.Game.deltaTime;
        if (timer <= step4interval) return;
        state = State.STEP4;
        ShowStep();
    }

    private void ShowSoldiers()
    {
        string name = isAA ? EFFECT_OBJECT_NAME_TRUMP_SOLDIERS2 : EFFECT_OBJECT_NAME_TRUMP_SOLDIERS1;
        trumpSoldiersEffect = ShowFx.Ahead(owner, name, offset, Radius, ignoresTriggers: false);
        if (trumpSoldiersEffect == null) return;
        trumpSoldiersEffect.SendTeamColor((EGroupId)owner.Hero.GroupColorId, owner.UserId);
        var life = trumpSoldiersEffect.GetOrAddComponent<KyDestroyTimer>();
        life.IsDestroyOnGameResult = true;
        life.DestroyTime = duration;
        life.OnEnd = StopSkill;
        life.Play();
        var footing = trumpSoldiersEffect.GetOrAddComponent<KyBattleFxMayFall>();
        footing.Initialize();
        footing.OnFallen = () =>
        {
            // StopSkill below already frees the state for a new row. If the falling one still
            // called it at its end 5 seconds later, it would finish the new row instead.
            life.OnEnd = null;
            life.DestroyTime = life.LeftTime = SecondsOfFall;
            StopSkill();
        };
    }

    private void ShowStep()
    {
        if (trumpSoldiersEffect == null) return;
        for (State step = State.STEP0; step <= State.STEP4; step++)
        {
            Transform? part = trumpSoldiersEffect.Transform.Find($"pt_skill_aa00_trump02_step{step - State.STEP0}_anm");
            // The row adds up while the ring stands alone: STEP2 shows parts 0 to 2, STEP4 just
            // part 4.
            if (part != null) part.SceneObject.SetActive(state == State.STEP4 ? step == state : step <= state);
        }
        // Starts the life timer again, so the row has its full duration after each change.
        trumpSoldiersEffect.GetComponent<KyDestroyTimer>()!.Play();
    }
}
