namespace Vandrix;

/// <summary>An event that needs no more than its type.</summary>
[TemplateRecord]
public sealed class HeroTrgEvent : TimelineEvent
{
    public HeroTrgEvent Clone() => (HeroTrgEvent)MemberwiseClone();
}
