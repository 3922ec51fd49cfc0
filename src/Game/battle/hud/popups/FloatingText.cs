namespace Vandrix;

/// <summary>A text that hangs over a hero for a moment and then goes back to its pool.</summary>
public abstract class FloatingText : YbComponent
{
    /// <summary>
    /// From the window's upper edge to the highest place to which a text is lifted: it still has to rise below the band there.
    /// </summary>
    private const float BelowBand = 300;
    private const float GapBeside = 16, GapAbove = 6;

    public RectTransform m_myRectTrans = null!;
    public TextLabel m_txtDamage = null!;
    public SceneObject m_containtsRoot = null!;
    public PositionTween m_twPos = null!;
    public AlphaTween m_twAlpha = null!;

    /// <summary>It begins up to so far to either side.</summary>
    public float m_randomEmitPositionRangeX = 30, m_randomEmitPositionRangeY = 30;

    protected Transform? m_transformLink;
    protected Camera? m_uiCameraLink;

    /// <summary>The template's way, from which every use is measured.</summary>
    protected Vector3 m_OrigPosFrom, m_OrigPosTo;
    protected float m_LifeTime;
    private RectTransform? m_parentRectTrans;

    /// <summary>Where its hero is on the screen, how far from that its plate keeps it, and how far other texts have pushed it up.</summary>
    private Vector3 m_place;
    private float m_aside, m_lift, m_push;

    public bool IsActive => SceneObject.ActiveSelf;

    protected static bool FadesOut => KyConfigParam.IsEnableQualityLevel(KyConfigQualityLevelDefine.ENABLE_GUI_DAMAGE_TWEEN_ALPHA);

    /// <summary>The pool's first free text, woken up; none when all are in flight.</summary>
    public static T? Reuse<T>(List<T> pool) where T : FloatingText
    {
        foreach (T text in pool)
        {
            if (text.IsActive) continue;
            text.Resume();
            return text;
        }
        return null;
    }

    /// <summary>Adds a copy of the template to the pool.</summary>
    public static T Create<T>(SceneObject template, Transform parent, List<T> pool) where T : FloatingText
    {
        T text = Copy(template, parent).GetComponent<T>()!;
        text.SetParent(parent);
        pool.Add(text);
        return text;
    }

    /// <summary>The camera of the canvas on which texts below this object are drawn; none for an overlay.</summary>
    public static Camera? CameraAbove(Transform parent)
    {
        Canvas? canvas = parent.GetComponentInParent<Canvas>();
        return canvas == null ? null : canvas.PointerCamera;
    }

    public void SetParent(Transform aParent)
    {
        Transform.SetParent(aParent, false);
        m_parentRectTrans = aParent as RectTransform;
    }

    /// <summary>What it covers, among its siblings and the plates.</summary>
    public Rect Area
    {
        get
        {
            Rect text = TextArea();
            Transform contents = m_containtsRoot.Transform;
            Vector3 scale = contents.LocalScale * m_myRectTrans.LocalScale;
            Vector3 middle = m_myRectTrans.LocalPosition + contents.LocalPosition * m_myRectTrans.LocalScale;
            return new Rect(middle.X + text.X * scale.X, middle.Y + text.Y * scale.Y, text.Width * scale.X, text.Height * scale.Y);
        }
    }

    public bool IsOver(KyBattleHero? hero) => hero != null && m_transformLink == hero.Transform;

    /// <summary>Rises from the upper edge of its hero's plate, so that the head and the blow below it are seen.</summary>
    public void StandOn(Rect plate)
    {
        m_lift = MathF.Max(0, plate.MaxY - m_place.Y);
        PutInPlace();
    }

    /// <summary>Rises at the left end of its hero's plate: what lies above that belongs to the enemy ahead.</summary>
    public void StandBeside(Rect plate)
    {
        m_lift = plate.Y - m_place.Y - m_OrigPosFrom.Y + plate.Height / 3;
        m_aside += plate.X - GapBeside - Area.MaxX;
        PutInPlace();
    }

    /// <summary>Moves above something that it would lie on, for as long as it flies.</summary>
    /// <param name="most">how far it lets itself be pushed for this</param>
    /// <returns>false: it did not lie on it, or is as high as it may go</returns>
    public bool GiveWay(Rect there, float most = float.MaxValue)
    {
        Rect here = Area;
        float push = m_push + there.MaxY - here.Y + GapAbove;
        if (push > most || !here.Overlaps(there)) return false;
        m_push = push;
        float before = m_myRectTrans.LocalPosition.Y;
        PutInPlace();
        return m_myRectTrans.LocalPosition.Y > before;
    }

    public void Suspend() => SceneObject.SetActive(false);
    public void Resume() => SceneObject.SetActive(true);

    protected abstract void Place();

    /// <summary>What the text covers, round its middle and at its own size.</summary>
    protected virtual Rect TextArea() => AreaOf(m_txtDamage);

    protected static Rect AreaOf(TextLabel line)
    {
        float width = line.PreferredWidth, height = line.FontSize;
        Vector3 middle = line.Transform.LocalPosition;
        return new Rect(middle.X - width / 2, middle.Y - height / 2, width, height);
    }

    protected override void _onAwake()
    {
        m_OrigPosFrom = m_twPos.From;
        m_OrigPosTo = m_twPos.To;
    }

    protected override void AfterFrameStep()
    {
        if (m_LifeTime <= 0) return;
        m_LifeTime -= Time.Delta;
        if (m_LifeTime > 0 && m_transformLink != null) Place();
        else Suspend();
    }

    protected override void _onDestroy()
    {
        m_transformLink = null;
        m_uiCameraLink = null;
        m_parentRectTrans = null;
    }

    protected Vector3 RandomOffset() => new(
        Randoms.Range(-m_randomEmitPositionRangeX, m_randomEmitPositionRangeX),
        Randoms.Range(-m_randomEmitPositionRangeY, m_randomEmitPositionRangeY), 0);

    protected void Fly(Vector3 from)
    {
        m_twPos.From = from;
        m_twPos.To = from + (m_OrigPosTo - m_OrigPosFrom);
        m_twPos.SetCurrentValueToStart();
        m_twPos.PlayFromStart();
        m_twAlpha.Value = 1;
        if (FadesOut) m_twAlpha.PlayFromStart();
        m_aside = m_lift = m_push = 0;
        FloatingTextSpacer.Add(this);
    }

    /// <returns>false: the point lies behind the camera, and the text has gone back to its pool</returns>
    protected bool PlaceOver(Vector3 point, Camera? camera)
    {
        Vector3 screen = camera == null ? Vector3.Zero : camera.WorldToScreenPoint(point);
        if (screen.Z <= 0 || m_parentRectTrans == null)
        {
            Suspend();
            return false;
        }
        m_place = new Vector3(ScreenPoint.ToLocal(m_parentRectTrans, new Vector2(screen.X, screen.Y), m_uiCameraLink), 0);
        PutInPlace();
        if (KyBattleController.IsARReplay()) m_myRectTrans.LocalEulerAngles = new Vector3(0, 0, -camera!.Transform.EulerAngles.Z);
        return true;
    }

    private void PutInPlace()
    {
        float highest = m_parentRectTrans == null ? 0 : m_parentRectTrans.Rect.MaxY - BelowBand;
        float height = MathF.Min(m_place.Y + m_lift + m_push, MathF.Max(m_place.Y, highest));
        m_myRectTrans.LocalPosition = new Vector3(m_place.X + m_aside, height, 0);
    }
}
