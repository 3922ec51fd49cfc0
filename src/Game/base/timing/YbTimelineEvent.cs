namespace Vandrix;

/// <summary>Brings timeline events along with a model.</summary>
public class YbTimelineEvent : Component
{
    public List<TimelineEvent> m_listEvents = [];
}
