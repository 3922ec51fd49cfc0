namespace Vandrix;

/// <summary>The base of the actions that no hero of the game has yet: the factory knows their codes, but they cannot be made.</summary>
public abstract class UnbuiltHeroAction : KyHeroAction
{
    protected sealed override void StartInternal() => throw new NotSupportedException();
    protected sealed override void UpdateInternal(float elapsedTime) => throw new NotSupportedException();
    protected sealed override void CancelInternal() => throw new NotSupportedException();

    protected sealed override void EndInternal(float totalElapsedTime, Vector3 fromPosition, Vector3 toPosition) =>
        throw new NotSupportedException();
}
