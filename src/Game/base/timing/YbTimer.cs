namespace Vandrix;

/// <summary>A clock that counts its own time below another one.</summary>
public sealed class YbTimer : XeTimer
{
    private float _dt;
    private float _timeScale = 1;

    public XeTimer? parent { get; set; }
    public float time { get; set; }
    public float unscaledTime { get; set; }
    public float deltaTime => _dt * (parentTimeScale * _timeScale);
    public float unscaledDeltaTime => _dt;
    public float parentTimeScale => parent?.timeScale ?? 1;

    /// <summary>It cannot be set while time stands still above: no factor makes up for that.</summary>
    public float timeScale
    {
        get => parentTimeScale * _timeScale;
        set
        {
            float factor = value / parentTimeScale;
            if (float.IsFinite(factor)) _timeScale = factor;
        }
    }

    public float localTimeScale
    {
        get => _timeScale;
        set => _timeScale = value;
    }

    public void Update(float dt)
    {
        _dt = dt;
        time += parentTimeScale * _timeScale * dt;
        unscaledTime += dt;
    }
}
