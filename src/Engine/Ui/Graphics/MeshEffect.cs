namespace Engine.Ui;

/// <summary>Changes the triangles of the graphic on its object before they are drawn.</summary>
[Requires(typeof(RectTransform))]
public abstract class MeshEffect : Component
{
    public RectTransform RectTransform => (RectTransform)Transform;

    /// <summary>The graphic whose triangles are changed.</summary>
    public Graphic? Graphic => SceneObject.GetComponent<Graphic>();

    /// <summary>Three corners make a triangle.</summary>
    public abstract void ModifyMesh(List<UiVertex> triangles);

    public void SetVerticesDirty() => RectTransform.Graphic?.SetVerticesDirty();

    protected internal override void EnablingStep() => SetVerticesDirty();
    protected internal override void DisablingStep() => SetVerticesDirty();
}
