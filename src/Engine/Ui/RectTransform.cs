namespace Engine.Ui;

/// <summary>The transform of interface objects: a rectangle that hangs on its parent's.</summary>
public class RectTransform : Transform;
