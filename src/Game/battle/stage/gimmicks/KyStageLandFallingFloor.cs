/*
 * Declares the members through which a falling floor's animator state, fallen pieces and timer are
 * read and corrected; each of them throws NotSupportedException, so a caller gets no value and no
 * correction from it.
 */
namespace Vandrix;

/// <summary>A floor that falls away piece by piece, and comes back.</summary>
public sealed class KyStageLandFallingFloor : KyBattleObject
{
    public int CurrentAnimatorStateHashForSync => throw new NotSupportedException();
    public float CurrentAnimatorNormalizedTimeForSync => throw new NotSupportedException();
    public int SyncFloorIndex => throw new NotSupportedException();
    public float FallTimer => throw new NotSupportedException();
    public bool IsChangeState => throw new NotSupportedException();

    public void SyncFallingFloor(int aAnimatorStateHash, float aAnimatorTime, int aScaleIndex, float aFallTimer) =>
        throw new NotSupportedException();
}
