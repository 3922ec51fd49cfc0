using System.Reactive.Linq;

namespace Vandrix;

/// <summary>Makes a flat effect a mirror: a second camera behind it draws what it shows, more finely on faster machines.</summary>
public sealed class KyBattleFxMirror : Component
{
    private const int UsualSize = 512;

    [TemplateField(Required = true)] public Camera cam = null!;
    [TemplateField(Required = true)] public ParticleRenderer psRenderer = null!;
    public List<RenderTextureSetting> settingList = [];
    public bool isUpdateCameraTranformByMainCamera = true;

    /// <summary>In metres.</summary>
    public float mirrorSize = 2.4f;

    /// <summary>The share of the way to the mirror that its camera leaves out.</summary>
    public float nearClipPlaneDistanceParam = 1;
    public Vector3 mirrorCenterOffset = new(0, 1.4f, 0);

    private RenderTexture? renderTexture;
    private Material? material;

    /// <summary>That of the most demanding setting which the score allows.</summary>
    public Vector2 SizeFor(float deviceScore) => settingList
        .Where(setting => setting.deviceScore <= deviceScore)
        .OrderBy(static setting => setting.deviceScore)
        .LastOrDefault()?.size ?? new Vector2(UsualSize);

    protected override void CreationStep()
    {
        cam.SceneObject.SetActive(false);
        ObservableDeviceInfo.GetDeviceScore().Take(1).Subscribe(Open).BindTo(this);
    }

    protected override void FrameStep()
    {
        Camera? viewer = Camera.Main;
        if (!isUpdateCameraTranformByMainCamera || viewer == null) return;
        Vector3 place = Transform.Position;
        cam.Transform.Position = place - Vector3.Reflect(place - viewer.Transform.Position, Transform.Forward);
        cam.Transform.LookAt(place + mirrorCenterOffset);
        float distance = Vector3.Distance(place, cam.Transform.Position);
        cam.Near = distance * nearClipPlaneDistanceParam;
        cam.FieldOfView = 2 * MathF.Atan2(mirrorSize, 2 * distance) * Maths.RadiansToDegrees;
    }

    protected override void DestructionStep()
    {
        Destroy(renderTexture);
        Destroy(material);
    }

    private void Open(float deviceScore)
    {
        Vector2 size = SizeFor(deviceScore);
        renderTexture = new RenderTexture((int)size.X, (int)size.Y);
        material = psRenderer.Material;
        if (material != null)
        {
            // The camera looks the other way than the viewer, and so has left and right changed round.
            material.MainTexture = renderTexture;
            material.MainTextureScale = new Vector2(-1, 1);
            material.MainTextureOffset = Vector2.UnitX;
        }
        cam.TargetTexture = renderTexture;
        cam.SceneObject.SetActive(true);
    }

    /// <summary>The picture's size in pixels from a score on.</summary>
    [TemplateRecord]
    public sealed class RenderTextureSetting
    {
        public float deviceScore;
        public Vector2 size;
    }
}
