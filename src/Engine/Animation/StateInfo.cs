namespace Engine;

/// <summary>Where a layer of an animator stands in one of its states.</summary>
/// <param name="ShortNameHash">of the state's name, see <see cref="Animator.StringToHash"/></param>
/// <param name="NormalizedTime">in passes: 0 at the start, growing past 1 while the state goes on</param>
/// <param name="Length">of a pass in seconds at the present speed; infinite while the speed is 0</param>
public readonly record struct StateInfo(int ShortNameHash, int TagHash, float NormalizedTime, float Length, bool IsLooping);

/// <summary>A clip that a state plays, and its share in the picture.</summary>
public readonly record struct ClipInfo(AnimationClip Clip, float Weight);
