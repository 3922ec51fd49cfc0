namespace Vandrix;

public enum VideoState { NotReady, Ready, Ended, Playing, Paused, Stopped, Error }

/// <summary>Plays a <see cref="Film"/> onto a picture, as others play a file. It loads and plays only while its object is active.</summary>
public sealed class VideoPlayer : Component
{
    private const int NoSuchFilm = 1;

    /// <summary>Out of every other camera's sight.</summary>
    private static readonly Vector3 s_studio = new(0, -1000, 0);

    [TemplateField(Required = true)] public RawImage m_picture = null!;

    private Film? m_template;
    private SceneObject? m_running;
    private RenderTexture? m_texture;
    private bool m_isLoading;
    private float m_seconds;

    public event Action? OnReady, OnEnd;
    public event Action<int, int>? OnError;

    /// <summary>The path of the film's template. It is remembered when the film is unloaded.</summary>
    public string FileName { get; private set; } = "";
    public VideoState State { get; private set; }

    /// <summary>0 until it is loaded.</summary>
    public int Width => m_template == null ? 0 : m_template.Width;
    public int Height => m_template == null ? 0 : m_template.Height;

    /// <summary>In milliseconds.</summary>
    public int SeekPosition => (int)(m_seconds * 1000);

    public void Load(string fileName)
    {
        Unload();
        (FileName, m_isLoading) = (fileName, true);
    }

    public void Unload()
    {
        Stop();
        m_template = null;
        m_isLoading = false;
        State = VideoState.NotReady;
    }

    /// <summary>From its beginning; nothing happens before it is loaded.</summary>
    public void Play()
    {
        if (m_template == null || State == VideoState.Playing) return;
        Stop();
        m_running = Copy(m_template.SceneObject);
        m_running.Transform.Position = s_studio;
        m_picture.Texture = m_running.GetComponent<Film>()!.m_camera.TargetTexture = m_texture = NewTexture();
        m_picture.Color = Color.White;
        if (m_template.Music.Length > 0) KyAudioManager.PlayBgm(m_template.Music);
        State = VideoState.Playing;
    }

    public void Stop()
    {
        if (m_running == null) return;
        m_running.SetActive(false);
        Destroy(m_running);
        Destroy(m_texture);
        if (m_picture != null) (m_picture.Texture, m_picture.Color) = (null, Color.Clear);
        m_running = null;
        m_texture = null;
        m_seconds = 0;
        State = VideoState.Stopped;
    }

    protected override void FrameStep()
    {
        if (m_isLoading) Open();
        if (State != VideoState.Playing) return;
        m_seconds += Time.Delta;
        if (m_seconds < m_template!.Length) return;
        State = VideoState.Ended;
        OnEnd?.Invoke();
    }

    protected override void DestructionStep() => Stop();

    private void Open()
    {
        m_isLoading = false;
        var root = Resources.Load<SceneObject>(FileName);
        m_template = root == null ? null : root.GetComponent<Film>();
        State = m_template == null ? VideoState.Error : VideoState.Ready;
        if (State == VideoState.Ready) OnReady?.Invoke();
        else OnError?.Invoke(NoSuchFilm, 0);
    }

    /// <summary>A small window does not pay for pixels that it cannot show; some more than it has smooth the edges.</summary>
    private RenderTexture NewTexture()
    {
        float share = MathF.Min(1, Application.Screen.Height * 1.5f / Height);
        return new RenderTexture((int)(Width * share), (int)(Height * share));
    }
}
