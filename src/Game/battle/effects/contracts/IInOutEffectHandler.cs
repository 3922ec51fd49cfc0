namespace Vandrix;

/// <summary>An effect that its creator tells to appear and to go.</summary>
public interface IInOutEffectHandler
{
    void PlayIn(bool reset);
    void PlayOut(bool reset, int outEffectIndex, bool isIgnoreTimeScale);
}
