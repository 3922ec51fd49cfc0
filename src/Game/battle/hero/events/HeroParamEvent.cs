namespace Vandrix;

/// <summary>An event with values of its own, such as a bone's scale.</summary>
[TemplateRecord]
public sealed class HeroParamEvent : TimelineEvent
{
    public string command = "";
    public string[] s_param = [];
    public int[] i_param = [];
    public float[] f_param = [];

    public HeroParamEvent Clone()
    {
        var copy = (HeroParamEvent)MemberwiseClone();
        (copy.s_param, copy.i_param, copy.f_param) = ([.. s_param], [.. i_param], [.. f_param]);
        return copy;
    }
}
