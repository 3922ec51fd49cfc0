namespace Vandrix;

/// <summary>The cameras of the scene that timelines are edited in. Its menu has no entries.</summary>
public sealed class TimelineEditorSceneDebugMenu : Component
{
    public Component? m_timelineCamera;
    public YbPivotCamera? m_pivotCamera;
}
