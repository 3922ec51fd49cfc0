namespace Engine;

/// <summary>Yielded by a routine: go on after so many seconds of scaled time.</summary>
public sealed record WaitSeconds(float ScaledSeconds);

/// <summary>Yielded by a routine: go on after the next fixed step.</summary>
public sealed record WaitFixedStep;

/// <summary>Yielded by a routine: go on at the end of this frame, after its picture if it has one.</summary>
public sealed record WaitEndOfFrame;
