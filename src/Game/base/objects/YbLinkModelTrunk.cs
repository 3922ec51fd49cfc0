/*
 * Lets the base class make the model, then moves it into a copy of the trunk that becomes a
 * sibling of this object.
 */
namespace Vandrix;

/// <summary>A model that sits in a trunk beside this object.</summary>
public sealed class YbLinkModelTrunk : YbLinkModel
{
    public SceneObject? trunkTemplate;

    public SceneObject? InstancedTrunk { get; set; }

    public override void GenerateSceneObject()
    {
        base.GenerateSceneObject();
        SceneObject? model = InstancedSceneObject, trunk = trunkTemplate == null ? null : Copy(trunkTemplate);
        InstancedTrunk = trunk;
        if (model != null && trunk != null)
        {
            // Without a parent the world placement is kept; with one, trunk and model keep their
            // local values under their new parents.
            bool keepWorld = Transform.Parent == null;
            trunk.Transform.SetParent(Transform.Parent, keepWorld);
            model.Transform.SetParent(trunk.Transform, keepWorld);
        }
        if (model != null) KeepMoving(model);
    }

    protected override void DestructionStep()
    {
        // The trunk is not below this object, so it has to be destroyed here explicitly.
        if (InstancedSceneObject != null)
        {
            Destroy(InstancedSceneObject);
            Destroy(InstancedTrunk);
        }
        base.DestructionStep();
    }
}
