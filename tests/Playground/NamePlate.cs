using Engine;
using Engine.Ui;

namespace Playground;

/// <summary>A name over a head.</summary>
public sealed class NamePlate : Component
{
    public Transform Target = null!;
    public Camera View = null!;
    public TextLabel Label = null!;
    public float Height = 2.1f;

    /// <summary>Stands there until the player writes another.</summary>
    public string HeroName = "安嵐";

    public void SetName(string name) => Label.Text = name.Trim().Length > 0 ? name : HeroName;

    protected override void StartStep() => SetName("");

    protected override void AfterFrameStep()
    {
        Vector3 point = View.WorldToScreenPoint(Target.Position + new Vector3(0, Height, 0));
        Label.Enabled = point.Z > 0;
        var parent = (RectTransform)Transform.Parent!;
        Transform.LocalPosition = new Vector3(ScreenPoint.ToLocal(parent, new Vector2(point.X, point.Y), null), 0);
    }
}
