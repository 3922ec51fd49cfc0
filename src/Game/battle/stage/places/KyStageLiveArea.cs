namespace Vandrix;

/// <summary>While a hero is in its trigger, the live camera may watch from the place that it names.</summary>
public sealed class KyStageLiveArea : Component
{
    public KyStageLiveCameraSetting? m_linkSetting;

    public KyStageLiveCameraSetting? LinkSetting => m_linkSetting;
}
