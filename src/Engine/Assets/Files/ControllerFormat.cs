using System.Text;

namespace Engine;

/// <summary>
/// Animator controllers as text. Their clips lie in a folder of the controller's name, so that figures of different builds
/// can share the text; what is missing there is looked up among the common ones.
/// </summary>
internal sealed class ControllerFormat() : AssetFormat(typeof(AnimatorController), "controllers", ".anim")
{
    public override object Decode(string file, byte[] bytes)
    {
        try { return AnimatorController.Parse(Encoding.UTF8.GetString(bytes), file); }
        catch (FormatException e) { throw new InvalidDataException(e.Message, e); }
    }

    public override bool HasNeeds => true;

    public override IEnumerable<(string Name, Type Type)> Needs(object decoded, string path) =>
        ((AnimatorController)decoded).ClipNames.Select(name => ($"{Path.GetFileNameWithoutExtension(path)}/{name}", typeof(AnimationClip)));

    public override EngineObject Complete(object decoded, AssetStore store, string path)
    {
        var controller = (AnimatorController)decoded;
        string folder = Path.GetFileNameWithoutExtension(path);
        foreach (string name in controller.ClipNames)
            if ((store.Find($"{folder}/{name}", typeof(AnimationClip)) ?? store.Find(name, typeof(AnimationClip))) is AnimationClip clip)
                controller.SetClip(name, clip);
        return controller;
    }
}
