namespace Engine.Ui;

/// <summary>Opens its object and all below it to touches. Without one above them graphics catch none, nor below a disabled one.</summary>
[Requires(typeof(RectTransform))]
public sealed class GraphicRaycaster : Component;
