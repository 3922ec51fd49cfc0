namespace Vandrix;

/// <summary>
/// The size in which the game's scenes are drawn, as a part of the window's. The interface, touches and the window itself keep the
/// window's pixels.
/// </summary>
public sealed partial class KyGameStatus
{
    private const float LargestScale = 0.75f;

    /// <summary>The long side of the screens that the quality levels' parts are meant for.</summary>
    private const float PhonePixels = 1920;

    /// <summary>At first what the game was designed for, then what the quality level asks for.</summary>
    public int ScreenHeight = 960, ScreenWidth = 640;

    /// <summary>What is drawn, as a part of the size at the start.</summary>
    public float HeightRate = 1, WidthRate = 1;
    public bool isInitScreenSize;

    /// <summary>Of the window when the game started.</summary>
    public int StartScreenHeight, StartScreenWidth;

    private (int Width, int Height) m_fittedScreen;

    /// <summary>Goes by the player's quality level.</summary>
    public static void SetResolution()
    {
        if (!IsValid) return;
        KyGameStatus status = Instance;
        float part = KyConfigParam.QualityLevel switch
        {
            1 => 0.25f,
            2 or 3 => 0.5f,
            4 or 5 => 0.75f,
            _ => 1,
        };
        status.ScreenHeight = (int)(status.StartScreenHeight * part);
        status.ScreenWidth = (int)(status.StartScreenWidth * part);
        status.Fit();
    }

    public static void ChangeResolution(int aWidth, int aHeight)
    {
        (Instance.ScreenWidth, Instance.ScreenHeight) = (aWidth, aHeight);
        Instance.Draw(aWidth, aHeight);
    }

    /// <param name="ratio">of the size at the start</param>
    public static void ChangeResolution(float ratio) =>
        ChangeResolution((int)(Instance.StartScreenWidth * ratio), (int)(Instance.StartScreenHeight * ratio));

    public static void DebugChangeResolution() => ChangeResolution(Instance.StartScreenWidth, Instance.StartScreenHeight);

    /// <summary>The player may give the window another size at any time.</summary>
    protected override void FrameStep()
    {
        if (Application.Screen != m_fittedScreen) FitScreen();
    }

    private void TakeStartSize()
    {
        (StartScreenWidth, StartScreenHeight) = Application.Screen;
        Fit();
        isInitScreenSize = true;
    }

    /// <summary>As large as the wanted size allows, and never above three quarters.</summary>
    private void Fit()
    {
        float scale = MathF.Min(MathF.Min(ScreenWidth / (float)StartScreenWidth, ScreenHeight / (float)StartScreenHeight), LargestScale);
        Draw((int)(scale * StartScreenWidth), (int)(scale * StartScreenHeight));
    }

    private void Draw(int width, int height)
    {
        (WidthRate, HeightRate) = (width / (float)StartScreenWidth, height / (float)StartScreenHeight);
        FitScreen();
    }

    /// <summary>A window with fewer pixels than such a screen has saved some of them already.</summary>
    private void FitScreen()
    {
        m_fittedScreen = Application.Screen;
        Pictures.Scale = MathF.Min(1, WidthRate * MathF.Max(1, PhonePixels / Math.Max(m_fittedScreen.Width, m_fittedScreen.Height)));
    }
}
