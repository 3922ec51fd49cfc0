namespace Engine;

/// <summary>
/// Turns the head, and the neck a little, towards a target. It works after the animators and the game's own after-frame steps.
/// </summary>
[StepOrder(900)]
public sealed class LookAtIk : Component
{
    /// <summary>How far a head turns away from where its clip points it, in degrees.</summary>
    private const float MostDegrees = 70;

    /// <summary>The neck's share in the turn.</summary>
    private const float NeckShare = 0.35f;

    private Transform? _foundHead, _foundNeck;

    [TemplateField] public Transform? Target { get; set; }

    /// <summary>0 leaves the head as it is, 1 turns it all the way.</summary>
    [TemplateField] public float Weight { get; set; } = 1;

    /// <summary>The bones; without them those of the animator on this object.</summary>
    [TemplateField] public Transform? Head { get; set; }
    [TemplateField] public Transform? Neck { get; set; }

    protected internal override void StartStep()
    {
        Animator? animator = GetComponent<Animator>();
        _foundHead = Head != null ? Head : animator?.GetBone(HumanBone.Head);
        _foundNeck = Neck != null ? Neck : animator?.GetBone(HumanBone.Neck);
    }

    protected internal override void AfterFrameStep()
    {
        if (Weight <= 0 || Target == null || _foundHead == null) return;
        Vector3 way = Target.Position - _foundHead.Position;
        // Bones may point anywhere at rest; the figure itself faces its +z.
        float angle = Maths.Angle(Transform.Forward, way);
        if (angle < 0.01f) return;
        // What is right behind is not looked at, else the head would flip from one shoulder to the other.
        float part = MathF.Min(1, MostDegrees / angle) * Math.Clamp((180 - angle) / 60, 0, 1);
        Quaternion turn = Quaternion.Slerp(Quaternion.Identity, Maths.FromTo(Transform.Forward, way), Math.Clamp(Weight, 0, 1) * part);
        if (_foundNeck != null) _foundNeck.Rotation = Quaternion.Slerp(Quaternion.Identity, turn, NeckShare) * _foundNeck.Rotation;
        float rest = _foundNeck != null ? 1 - NeckShare : 1;
        _foundHead.Rotation = Quaternion.Slerp(Quaternion.Identity, turn, rest) * _foundHead.Rotation;
    }
}
