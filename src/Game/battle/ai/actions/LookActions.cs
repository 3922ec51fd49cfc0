/*
 * Turns the hero until it faces a base or a living hero. OnStart clears the timers; Act then asks
 * the subclass for Sight each time it runs, so a moving goal is followed, sets the angle through
 * TryTurn, and ends when little is left to turn or time is up. Meanwhile LeadCamera may put a
 * camera record of its own in place, which OnEnd swaps back.
 */
namespace Vandrix;

/// <summary>Turns the hero towards something, and the player's camera with it. Runs until the turn is as good as done.</summary>
public abstract class LookAction : BtActHasAiParam
{
    private const float LookTimeModifier = 0.9f, lookStopThresholdAngleDegree = 1;

    /// <summary>The camera's way of swinging round behind the hero.</summary>
    private const int FollowingReset = 15;

    /// <summary>
    /// A separate record, so that changing its reset leaves the camera that was in use before as it
    /// was.
    /// </summary>
    private readonly KyMasterDataHeroCameraRecord lookCameraParameter = new();
    private KyMasterDataHeroCameraRecord? lastCameraParameter;
    private float elapsedTime, lookTime;

    /// <summary>None: the task fails.</summary>
    protected abstract KyBattleObject? Sight { get; }

    /// <summary>False for what lies right above or below the hero.</summary>
    internal static bool TryTurn(KyBattleHero hero, KyBattleObject sight)
    {
        Vector3 offset = sight.Transform.Position - hero.Transform.Position;
        if (MathF.Abs(offset.X) <= float.Epsilon && MathF.Abs(offset.Z) <= float.Epsilon) return false;
        // The angle runs from the Z axis towards X: an offset of X 3 and Z 3 gives 45 degrees, X 3
        // and Z 0 gives 90.
        hero.TargetRotY = float.RadiansToDegrees(MathF.Atan2(offset.X, offset.Z));
        return true;
    }

    public override void OnStart()
    {
        elapsedTime = 0;
        // Negative means not worked out yet; Act does so once per run.
        lookTime = -1;
    }

    public override void OnEnd()
    {
        // If another camera has been set in the meantime, that one stays.
        if (!KyBattleController.IsValid || KyBattleController.GetCurrentPlayerCameraParam() != lookCameraParameter) return;
        KyBattleController.SetPlayerCameraParamFromAI(_heroControl, lastCameraParameter);
    }

    protected override TaskResult Act()
    {
        KyBattleObject? sight = Sight;
        if (sight == null) return TaskResult.Failure;
        if (!TryTurn(_hero, sight) || MathF.Abs(_hero.DeltaRotY) < lookStopThresholdAngleDegree) return TaskResult.Success;
        if (lookTime < 0)
        {
            // Zero would divide by zero and a negative value would give NaN. A value of 100 gives
            // 6.28 / 10 * 0.9, about 0.57 seconds as the limit.
            if (_hero.m_InterRotY <= 0) return TaskResult.Failure;
            lookTime = MathF.Tau / MathF.Sqrt(_hero.m_InterRotY) * LookTimeModifier;
        }
        if (KyConfigParam.IsCameraAutoReset && KyBattleController.IsPlayerCameraOwner(_heroControl)) LeadCamera();
        if (elapsedTime >= lookTime) return TaskResult.Success;
        elapsedTime += Time.Delta;
        return TaskResult.Running;
    }

    /// <summary>A living member of a side, but not the hero itself.</summary>
    protected KyBattleObject? Member(Side side, int number) =>
        KyAIUtility.GetPlayerByIndexInTeam(number - 1, _groupId.On(side)) is { } player && player.IsAlive() && !player.Plays(_hero)
            ? player.m_heroLink
            : null;

    private void LeadCamera()
    {
        KyMasterDataHeroCameraRecord? current = KyBattleController.GetCurrentPlayerCameraParam();
        // Once the own record is in place it is the current one; remembering it here would lose
        // the camera that OnEnd has to bring back.
        if (current != lookCameraParameter) lastCameraParameter = current;
        if (lastCameraParameter is null) return;
        KyAIUtility.CopyCameraParameter(lastCameraParameter, lookCameraParameter);
        lookCameraParameter.reset = FollowingReset;
        KyBattleController.SetPlayerCameraParamFromAI(_heroControl, lookCameraParameter);
    }
}

public sealed class BtActLookBase : LookAction
{
    public SharedInt BaseNo = null!;

    protected override KyBattleObject? Sight => KyAIUtility.LandOfBase(_groupId, BaseNo.Value);
}

public sealed class BtActLookEnemy : LookAction
{
    public SharedInt EnemyNo = null!;

    protected override KyBattleObject? Sight => Member(Side.Enemy, EnemyNo.Value);
}

public sealed class BtActLookFriend : LookAction
{
    public SharedInt FriendNo = null!;

    protected override KyBattleObject? Sight => Member(Side.Friend, FriendNo.Value);
}
