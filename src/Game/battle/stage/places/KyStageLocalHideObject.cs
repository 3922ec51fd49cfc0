namespace Vandrix;

/// <summary>Marks a thing of a stage that may be hidden on one client alone.</summary>
public sealed class KyStageLocalHideObject : Component;
