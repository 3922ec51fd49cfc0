using System.Text;

namespace Engine;

/// <summary>Moves a figure by the states of its controller.</summary>
/// <remarks>
/// It works after all per-frame steps: what they set and ask for shows in the after-frame steps of the same frame. An
/// object that is hidden and shown again begins anew, whether or not the component is on; one that is only switched off and on
/// goes on.
/// </remarks>
public sealed partial class Animator : Component
{
    private static readonly RunningList<Animator> s_running = new();

    private readonly List<AnimatorCall> _calls = [];
    private readonly Pose _result = new(), _layer = new();
    private AnimatorController? _controller;
    private AnimatedTree? _tree;
    private LayerPlay[] _layers = [];
    private Transform?[]? _humanBones;
    private int _controllerVersion;
    private float _speed = 1;

    [TemplateField]
    public AnimatorController? Controller
    {
        get => _controller;
        set
        {
            if (ReferenceEquals(_controller, value)) return;
            _controller = value;
            _isSetUp = false;
        }
    }

    /// <summary>1; 0 holds the pose.</summary>
    [TemplateField]
    public float Speed
    {
        get => _speed;
        set => _speed = float.IsFinite(value) ? value : 0;
    }

    /// <summary>Goes on while the game's time is stopped or slowed.</summary>
    [TemplateField] public bool Unscaled { get; set; }

    /// <summary>Without effect: every animator always moves its figure.</summary>
    [TemplateField] public bool AlwaysAnimate { get; set; } = true;

    /// <summary>
    /// What a clip moves the animated object itself is told to its components; none of them listening, the object moves by it.
    /// </summary>
    [TemplateField] public bool ApplyRootMotion { get; set; }

    /// <summary>The way of this frame in the world, while root motion is on.</summary>
    public Vector3 DeltaPosition { get; private set; }

    internal AnimatedTree Tree => _tree ??= new AnimatedTree(Transform);

    /// <summary>The hash by which states, tags and parameters are known: CRC-32 of the name.</summary>
    public static int StringToHash(string name)
    {
        Span<byte> bytes = stackalloc byte[256];
        int count = Encoding.UTF8.GetByteCount(name);
        if (count > bytes.Length) bytes = new byte[count];
        Encoding.UTF8.GetBytes(name, bytes);
        return (int)Crc32.Of(bytes[..count]);
    }

    /// <summary>The transform that plays a part in a human figure; null when the figure has none.</summary>
    public Transform? GetBone(HumanBone bone)
    {
        _humanBones ??= new Transform?[Enum.GetValues<HumanBone>().Length];
        ref Transform? found = ref _humanBones[(int)bone];
        if (found is null || found.IsDestroyed) found = FindBone(Transform, bone.ToString());
        return found;
    }

    /// <summary>Moves the figure in place of the controller while it plays.</summary>
    internal AnimationGraph? Graph { get; set; }

    /// <summary>Goes on by so many seconds now, whatever the clock says.</summary>
    public void Evaluate(float dt)
    {
        if (Graph is { IsPlaying: true } graph)
        {
            graph.Advance(dt);
            return;
        }
        SetUp();
        if (_layers.Length == 0) return;
        if (_controllerVersion != _controller!.Version) BindClips();
        double seconds = (double)dt * _speed;
        foreach (LayerPlay layer in _layers) layer.Advance(seconds);
        DeltaPosition = ApplyRootMotion ? Transform.TransformVector(_layers[0].RootWay()) : default;
        foreach (LayerPlay layer in _layers) layer.EndFrame();
        _result.SetToRest(Tree);
        foreach (LayerPlay layer in _layers) layer.Mix(_result, _layer, Tree);
        Tree.Write(_result, ApplyRootMotion);
        if (ApplyRootMotion) TellRootMotion();
        MakeCalls();
    }

    internal static void FramePass() => s_running.Run(static a => a.Evaluate(a.Unscaled ? Time.UnscaledDelta : Time.Delta));

    protected internal override void CreationStep() => SetUp();
    protected internal override void EnablingStep() => s_running.Add(this);

    protected internal override void DisablingStep() => s_running.Remove(this);

    internal override void HidingStep()
    {
        if (!_isSetUp || _layers.Length == 0) return;       // with a new controller it begins anew anyway
        ResetParameters();
        foreach (LayerPlay layer in _layers) layer.Rewind();
    }

    /// <summary>Finds what the controller moves. On a template there is nothing to move.</summary>
    private void SetUp()
    {
        if (_isSetUp || SceneObject.IsTemplate) return;
        _isSetUp = true;
        _calls.Clear();
        if (_controller is null || _controller.IsDestroyed) { _layers = []; return; }
        BindClips();
        ResetParameters();
        _layers = new LayerPlay[_controller.Layers.Count];
        for (int i = 0; i < _layers.Length; i++) _layers[i] = new LayerPlay(this, _controller, i, _calls);
    }

    private void BindClips()
    {
        _controllerVersion = _controller!.Version;
        for (int i = 0; i < _controller.ClipNames.Count; i++)
            if (_controller.ClipAt(i) is { IsDestroyed: false } clip) Tree.Bind(clip);
    }

    private void TellRootMotion()
    {
        bool isHeard = false;
        for (int i = 0; i < SceneObject.ComponentCount; i++)
        {
            Component c = SceneObject.GetComponentAt(i);
            if ((c.Table.Steps & Steps.RootMotion) == 0 || !c.IsRunning) continue;
            isHeard = true;
            try { c.RootMotionStep(); }
            catch (Exception e) { Log.Uncaught(e, c); }
        }
        if (!isHeard) Transform.Position += DeltaPosition;
    }

    private void MakeCalls()
    {
        int count = _calls.Count;                       // a call may evaluate this animator again
        for (int i = 0; i < count && i < _calls.Count && !IsDestroyed; i++)
        {
            try { _calls[i].Make(this); }
            catch (Exception e) { Log.Uncaught(e, this); }
        }
        _calls.RemoveRange(0, Math.Min(count, _calls.Count));
    }

    private static Transform? FindBone(Transform below, string role)
    {
        if (below.Name == role || (below.Name.EndsWith(role, StringComparison.Ordinal) && below.Name[^(role.Length + 1)] == '_'))
            return below;
        for (int i = 0; i < below.ChildCount; i++)
            if (FindBone(below.GetChild(i), role) is { } found) return found;
        return null;
    }
}
