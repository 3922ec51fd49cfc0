using System.Collections;
using Main.Common;
using Network.WebSocket;

namespace Vandrix;

/// <summary>The small console that passes the time with games. Others show and hide it here; its body runs the games.</summary>
public sealed class KyMiniGameManager : Singleton<KyMiniGameManager>
{
    /// <summary>What stands in the console when it is shown.</summary>
    public enum SelectCassette
    {
        /// <summary>The menu, and the games that are chosen there.</summary>
        Default,

        /// <summary>The story game.</summary>
        LoveVandrix,

        /// <summary>The rhythm game.</summary>
        LiveAreana,
    }

    public enum FrameColor { Arena, Enjoy, LoveVandrix, DizeZiver }

    /// <summary>How the game of the first of April comes into the console.</summary>
    public enum LaunchMode { Default, Fixed, FixedOnlyByBanner }

    /// <summary>What the console is shown with.</summary>
    public record struct LaunchSetting(SelectCassette Cassette, FrameColor Color, bool IsForceLaunch)
    {
        public static LaunchSetting ArenaDefault => new(SelectCassette.Default, FrameColor.Arena, false);
        public static LaunchSetting EnjoyDefault => new(SelectCassette.Default, FrameColor.Enjoy, false);
        public static LaunchSetting LoveVandrix => new(SelectCassette.LoveVandrix, FrameColor.LoveVandrix, false);
        public static LaunchSetting DizeZiver => new(SelectCassette.LiveAreana, FrameColor.DizeZiver, false);
    }

    /// <summary>Templates of the tweens with which the console comes and goes.</summary>
    public SceneObject? forFowardIn, forFowardOut, forBackwardIn, forBackwardOut;
    public KyMiniGameBody m_MiniGameBodyNew = null!;

    /// <summary>For each way to come and go.</summary>
    private readonly List<Tweener>[] tweener = [[], [], [], []];
    private LaunchSetting m_launchSetting;

    /// <summary>The game in the console goes with the next launch.</summary>
    private bool needReset;
    private Routine? m_fade;
    private FadeType m_fadeType;

    /// <summary>Whether it is the first of April, when another game may stand in the console.</summary>
    public static bool IsInApril
    {
        get
        {
            if (!KyMasterDataAll.IsValid || !KyMasterDataAll.Instance.IsReady()) return false;
            if (KyMasterDataAll.GetById(vdx_Param_All_ID.APRIL_FOOL_DAY) is not { } day) return false;
            DateTime now = ServerDateTime.Now();
            (int month, int date, int hour) = ((int)day.param1, (int)day.param2, (int)day.param3);
            if (month is < 1 or > 12 || date < 1 || date > DateTime.DaysInMonth(now.Year, month) || hour is < 0 or > 23) return false;
            var start = new DateTime(now.Year, month, date, hour, 0, 0, now.Kind);
            return now >= start && (now - start).TotalHours <= day.param4;
        }
    }

    public KyMiniGameBody CurrentMiniGameBody => m_MiniGameBodyNew;

    /// <summary>Changing both the game and whether it is forced takes the old game out at the next launch.</summary>
    public LaunchSetting Setting
    {
        get => m_launchSetting;
        set
        {
            if (value.IsForceLaunch != m_launchSetting.IsForceLaunch && value.Cassette != m_launchSetting.Cassette) needReset = true;
            m_launchSetting = value;
        }
    }

    public void SetVisible(bool visible) => SceneObject.SetActive(visible);

    /// <summary>How other screens show and hide the console. Coming in, it starts with <see cref="Setting"/>.</summary>
    public void SetVisible(FadeType fadeType, bool fromBanner)
    {
        if (IsComingIn(fadeType)) Launch(m_launchSetting, fromBanner);
        if (!SceneObject.ActiveInHierarchy) return;
        EndFade();
        m_fadeType = fadeType;
        m_fade = StartRoutine(DoTween(fadeType));
    }

    public void Launch(LaunchSetting setting, bool fromBanner)
    {
        if (needReset) m_MiniGameBodyNew.DestroyMinigame();
        needReset = false;
        m_MiniGameBodyNew.SceneObject.SetActive(false);
        m_MiniGameBodyNew.SceneObject.SetActive(true);
        m_MiniGameBodyNew.LaunchedSetting = setting;
        m_MiniGameBodyNew.LaunchedFromBanner = fromBanner;
        if (setting.Cassette == SelectCassette.LiveAreana) m_MiniGameBodyNew.LoadDizeZiverCassete();
        else if (setting.Cassette == SelectCassette.LoveVandrix) m_MiniGameBodyNew.LoadLoveVandrixCassette();
        else if (IsInApril) LoadAFDayCassete(fromBanner);
        else m_MiniGameBodyNew.LoadDefaultCassette();
        m_MiniGameBodyNew.SetBodyColor(setting);
        SetVisible(true);
    }

    /// <summary>Starts what the parameters name for the first of April.</summary>
    public void LoadAFDayCassete(bool fromBanner)
    {
        KyMasterDataAllRecord? row = KyMasterDataAll.GetById(vdx_Param_All_ID.MINIGAME_AFDAY_LAUNCH_SETTING);
        LaunchMode mode = row is null ? LaunchMode.Default : (LaunchMode)(int)row.param1;
        if (mode == LaunchMode.Fixed || (mode == LaunchMode.FixedOnlyByBanner && fromBanner))
            m_MiniGameBodyNew.LaunchSpecified((int)row!.param2);
        else if (mode is LaunchMode.Default or LaunchMode.FixedOnlyByBanner) m_MiniGameBodyNew.LoadDefaultCassette();
    }

    protected override void CreationStep()
    {
        base.CreationStep();
        if (IsDestroyed) return;
        InitTweener();
        SetVisible(false);
    }

    private static bool IsComingIn(FadeType fadeType) => fadeType is FadeType.FOWARD_IN or FadeType.BACKWARD_IN;

    private IEnumerator DoTween(FadeType fadeType)
    {
        List<Tweener> tweens = tweener[(int)fadeType];
        foreach (Tweener tween in tweens) tween.PlayFromStart();
        foreach (Tweener tween in tweens)
            while (tween.Enabled) yield return null;
        m_fade = null;
        if (!IsComingIn(fadeType)) SetVisible(false);
    }

    /// <summary>A console that is opened while it closes stays open.</summary>
    private void EndFade()
    {
        if (m_fade is null) return;
        m_fade.Stop();
        m_fade = null;
        foreach (Tweener tween in tweener[(int)m_fadeType]) tween.Enabled = false;
    }

    private void InitTweener()
    {
        CopyTweener2(tweener[(int)FadeType.FOWARD_IN], forFowardIn);
        CopyTweener2(tweener[(int)FadeType.FOWARD_OUT], forFowardOut);
        CopyTweener2(tweener[(int)FadeType.BACKWARD_IN], forBackwardIn);
        CopyTweener2(tweener[(int)FadeType.BACKWARD_OUT], forBackwardOut);
    }

    /// <summary>Gives the console's own object the tweens of a template that can move or fade it.</summary>
    private void CopyTweener2(List<Tweener> list, SceneObject? template)
    {
        if (template == null) return;
        foreach (Tweener source in template!.GetComponents<Tweener>())
        {
            Tweener? copy = source switch
            {
                AlphaTween => copyFields<AlphaTween>(source),
                AnchoredPositionTween => copyFields<AnchoredPositionTween>(source),
                RelativeAnchoredPositionTween => copyFields<RelativeAnchoredPositionTween>(source),
                PositionTween => copyFields<PositionTween>(source),
                RotationTween => copyFields<RotationTween>(source),
                ScaleTween => copyFields<ScaleTween>(source),
                _ => null,
            };
            if (copy == null) continue;
            if (copy is AlphaTween alpha) alpha.Group = GetComponent<CanvasGroup>();
            if (copy is RelativeAnchoredPositionTween moved) moved.RecordOrigin();
            list.Add(copy);
        }
    }

    private T copyFields<T>(Tweener source) where T : Tweener, new()
    {
        T destination = SceneObject.AddComponent<T>();
        source.CopySettingsTo(destination);
        destination.Enabled = false;
        return destination;
    }
}
