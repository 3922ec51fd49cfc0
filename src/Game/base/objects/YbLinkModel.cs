namespace Vandrix;

/// <summary>Brings a model along: it is made below this object when that comes to life.</summary>
public class YbLinkModel : Component
{
    public SceneObject? template_model;

    /// <summary>The model is placed by the offsets, not as its template is.</summary>
    public bool overwrite_trans = true;
    public Vector3 offset_position;

    /// <summary>In degrees.</summary>
    public Vector3 offset_rotation;
    public Vector3 offset_scale = Vector3.One;

    /// <summary>All that is active in the model gets the layer of its root.</summary>
    public bool is_layer_reset = true;

    public SceneObject? TemplateModel
    {
        get => template_model;
        set => template_model = value;
    }

    public Vector3 OffsetPos => offset_position;
    public Vector3 OffsetRot => offset_rotation;
    public Vector3 OffsetScale => offset_scale;

    /// <summary>The model.</summary>
    public SceneObject? InstancedSceneObject { get; set; }

    public virtual void GenerateSceneObject()
    {
        if (template_model == null || IsDestroyed) return;
        SceneObject instance = Copy(template_model);
        Transform placed = instance.Transform, authored = template_model.Transform;
        instance.Name = template_model.Name;
        placed.SetParent(Transform);
        (placed.LocalPosition, placed.LocalRotation, placed.LocalScale) = overwrite_trans
            ? (offset_position, Maths.Euler(offset_rotation), offset_scale)
            : (authored.LocalPosition, authored.LocalRotation, authored.LocalScale);
        if (is_layer_reset)
            foreach (Transform part in instance.GetComponentsInChildren<Transform>()) part.SceneObject.Layer = instance.Layer;
        InstancedSceneObject = instance;
    }

    /// <summary>Ends the model at once.</summary>
    public void DestroySceneObject() => DestroyNow(InstancedSceneObject);

    protected override void CreationStep() => GenerateSceneObject();
    protected override void DestructionStep() => template_model = InstancedSceneObject = null;

    /// <summary>Heroes that are mounted in something else move also where no camera sees them.</summary>
    private protected static void KeepMoving(SceneObject model)
    {
        foreach (Animator animator in model.GetComponentsInChildren<Animator>()) animator.AlwaysAnimate = true;
        foreach (SkinnedMeshRenderer renderer in model.GetComponentsInChildren<SkinnedMeshRenderer>()) renderer.UpdateWhenOffscreen = true;
    }
}
