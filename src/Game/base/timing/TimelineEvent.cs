namespace Vandrix;

/// <summary>Something that happens at a moment of an animation.</summary>
[TemplateRecord]
public class TimelineEvent
{
    public int id;
    public string anim = "";

    /// <summary>In frames of the animation, from 0; there may be moments between two.</summary>
    public float time;

    /// <summary>Bits of <see cref="EventFlag"/>.</summary>
    public uint flag;
    public int type;

    /// <summary>Whether all bits are set.</summary>
    public static bool IsEventFlag(uint aFlags, EventFlag aFlag) => (aFlags & (uint)aFlag) == (uint)aFlag;

    public static uint SetEventFlag(uint aFlag, EventFlag aSetFlag, bool isSet) => isSet ? aFlag | (uint)aSetFlag : aFlag & ~(uint)aSetFlag;

    public bool IsEventFlag(EventFlag aFlag) => IsEventFlag(flag, aFlag);
    public void SetEventFlag(EventFlag aFlag, bool isSet) => flag = SetEventFlag(flag, aFlag, isSet);
    public void EventFlagOn(EventFlag aFlag) => SetEventFlag(aFlag, true);
    public void EventFlagOff(EventFlag aFlag) => SetEventFlag(aFlag, false);
}
