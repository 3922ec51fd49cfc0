/*
 * Places icons for lands and heroes on a picture of the stage and moves them every frame.
 * SetupStageIcon comes first: it takes the stage's scale, angle and side rule, on which
 * MapBaseRotY and the hero icons made later depend. The setup methods and AddHeroIcon put their
 * icons into m_iconList, through which FrameStep, UpdateIconFace and RemoveIcon reach them.
 * FrameStep does nothing until SetPivotTransform has given a position; then Turn eases the map's
 * angle, and the icons are updated with that angle and the map's scale.
 */
namespace Vandrix;

/// <summary>The small map of the stage, with its lands and heroes. It turns with the camera or lies as the player's side sees it.</summary>
public sealed class KyBattleMinimap : Component
{
    private const float TurnRate = 8;

    /// <summary>The stage's pictures from this one on are those of the watcher's large map.</summary>
    private const int FirstZoomSprite = 2;

    /// <summary>Of a built stage's black shape, which comes with its outline: the map's ground shines through.</summary>
    private const float ShapeAlpha = 0.45f;

    public SceneObject m_templateIconLand = null!, m_templateIconPlayer = null!, m_templateIconHero = null!;

    /// <summary>For watchers; none: the plain one.</summary>
    public SceneObject? m_templateIconHeroBlue, m_templateIconHeroRed, m_templateIconHeroZoom;
    public Image[] m_stageMapImages = [];
    public RectTransform m_transMapPivot = null!;
    public Transform m_transLandRoot = null!, m_transHeroRoot = null!;
    public Tweener m_hideTweener = null!;
    public bool m_isZoom;

    private readonly List<KyBattleMinimapIcon> m_iconList = [];
    private readonly EdgeOffsets m_offsets = new();
    private Vector2 m_miniMapRate = Vector2.One;
    private float m_baseRotY;
    private bool m_inverseMinimap = true, m_isShow = true;
    private Transform? m_transRotationPivot, m_transPositionPivot;
    private int m_groupId;
    private RectTransform m_trans = null!;
    private Vector3 m_initialPos;

    /// <summary>How the map lies for its viewer while it does not turn.</summary>
    public float MapBaseRotY
    {
        get
        {
            bool isUpright = m_groupId == (int)EGroupId.Blue || (m_groupId == (int)EGroupId.Red && !m_inverseMinimap);
            // Half a turn is added or taken away so that an angle from 0 to below 360 stays in
            // that range: 90 gives 270, and 270 gives 90.
            return isUpright ? m_baseRotY : m_baseRotY + (m_baseRotY < 180 ? 180 : -180);
        }
    }

    public bool IsShow() => m_isShow;
    public void Hide() => Show(false);

    public void Show(bool aIsShow)
    {
        // IsShow answers with the new state at once, even while the tween is still playing.
        m_isShow = aIsShow;
        m_hideTweener.Play(aIsShow);
    }

    public void SetInitialPos(Vector3 aPos)
    {
        // Before CreationStep there is no transform and the call is dropped; CreationStep then
        // starts from the place the layout gives.
        if (m_trans == null) return;
        m_trans.AnchoredPosition = aPos.AsVector2();
        m_initialPos = aPos;
    }

    /// <summary>The player's hero and camera. Nothing moves before they are known.</summary>
    public void SetPivotTransform(Transform? aPositionPivot, Transform? aRotationPivot)
    {
        // A null position stops the work of FrameStep again. A null rotation only keeps the map
        // from following the camera, and it goes to its side's fixed angle.
        m_transPositionPivot = aPositionPivot;
        m_transRotationPivot = aRotationPivot;
    }

    public void SetupStageIcon(KyStageManager aStageManager, int aGroupId)
    {
        // The stage must have its minimap info by now. The fields are set before MapBaseRotY is
        // read below, and m_isZoom has to be set before this call, since it decides on the
        // pictures and on the scale of the land icons.
        MinimapInfo info = aStageManager.GetMinimapInfo()!;
        m_groupId = aGroupId;
        m_miniMapRate = info.rate;
        m_baseRotY = info.rot;
        m_inverseMinimap = info.inverseRedTeamMinimap;
        if (info.minimap.Length > 0) ShowStage(info.minimap);
        m_transMapPivot.Pivot = info.pivot;
        m_transMapPivot.SetAngle(MapBaseRotY);
        foreach (KyStageLand land in aStageManager.GetLandPointList() ?? [])
            List(CreateIconLand(m_transLandRoot, m_isZoom)).SetInfoLand(land, aGroupId, info.blueTeamIconAddRot, info.redTeamIconAddRot);
    }

    public void SetupPlayerIcon(structure.Player aPlayer, KyBattleHeroControl aTarget) =>
        List(CreateIconPlayer(m_transHeroRoot)).SetInfoPlayer(aPlayer, aTarget.Hero);

    public void AddHeroIcon(structure.Player aPlayer, KyBattleHeroControl aTarget)
    {
        KyBattleMinimapIconHero icon;
        // Players get the plain icon. Watchers get the zoom one on the large map and otherwise one
        // by team, and each of these falls back to the plain template if its own is not set.
        if (!KyBattleController.IsReplayOrSpectate()) icon = CreateIconHero(m_transHeroRoot);
        else icon = m_isZoom ? CreateIconHeroZoom(m_transHeroRoot) : CreateIconHeroReplay(m_transHeroRoot, aPlayer.groupId);
        icon.Transform.SetAsFirstSibling();             // under the player's own arrow
        List(icon).SetInfoHero(aPlayer, aTarget.Hero, MapBaseRotY);
    }

    public void UpdateIconFace(int heroId, int customId, KyBattleObject aTarget)
    {
        foreach (KyBattleMinimapIcon icon in m_iconList)
            if (icon is KyBattleMinimapIconHero hero && hero.Target == aTarget) hero.UpdateIconFace(heroId, customId, aTarget);
    }

    public void RemoveIcon(KyBattleObject battleObject)
    {
        // The loop runs backwards because RemoveAt moves the later icons down by one. The entry
        // must go along with its scene object, or FrameStep would go on updating a destroyed icon.
        for (int i = m_iconList.Count - 1; i >= 0; i--)
        {
            if (m_iconList[i].Target != battleObject) continue;
            Destroy(m_iconList[i].SceneObject);
            m_iconList.RemoveAt(i);
        }
    }

    public KyBattleMinimapIconLand CreateIconLand(Transform aParent, bool isEnableScale) =>
        CreateIcon<KyBattleMinimapIconLand>(aParent, m_templateIconLand, isEnableScale);

    public KyBattleMinimapIconPlayer CreateIconPlayer(Transform aParent) =>
        CreateIcon<KyBattleMinimapIconPlayer>(aParent, m_templateIconPlayer, false);
    public KyBattleMinimapIconHero CreateIconHero(Transform aParent) => CreateHeroFrom(aParent, m_templateIconHero, false);
    public KyBattleMinimapIconHero CreateIconHeroZoom(Transform aParent) => CreateHeroFrom(aParent, m_templateIconHeroZoom, true);

    public KyBattleMinimapIconHero CreateIconHeroReplay(Transform aParent, int aGroupId) => (EGroupId)aGroupId switch
    {
        EGroupId.Blue => CreateHeroFrom(aParent, m_templateIconHeroBlue, false),
        EGroupId.Red => CreateHeroFrom(aParent, m_templateIconHeroRed, false),
        _ => CreateIconHero(aParent),
    };

    protected override void CreationStep()
    {
        m_trans = (RectTransform)Transform;
        m_initialPos = new Vector3(m_trans.AnchoredPosition, 0);
    }

    protected override void FrameStep()
    {
        if (m_transPositionPivot == null) return;
        float dt = KyTimer.GetTimer(TIMER.SYSTEM).deltaTime;
        float angle = Turn(dt);
        // The stage's rate refers to half the map's size: 0.01 on a map 200 wide makes 0.01 * 200
        // * 0.5 = 1 unit for a metre.
        var frame = new pivot(Vector2.Zero, m_miniMapRate * m_transMapPivot.Rect.Size * 0.5f, m_baseRotY);
        for (int i = m_iconList.Count - 1; i >= 0; i--) m_iconList[i].UpdatePosition(frame, dt, angle);
        // The place is reckoned from m_initialPos and not from the present one, so the offsets of
        // successive frames do not add up.
        if (m_offsets.TryTakeTop(out float down)) m_trans.SetAnchoredY(m_initialPos.Y - down);
    }

    private static T CreateIcon<T>(Transform aParent, SceneObject template, bool isEnableScale) where T : KyBattleMinimapIcon
    {
        SceneObject icon = Copy(template, aParent);
        icon.SetActive(true);
        // A copy is set to a scale of one unless the template's own is to be kept, as it is for
        // land and hero icons on the large map.
        if (!isEnableScale) icon.Transform.LocalScale = Vector3.One;
        return icon.GetComponent<T>()!;
    }

    private KyBattleMinimapIconHero CreateHeroFrom(Transform parent, SceneObject? template, bool keepsScale) =>
        CreateIcon<KyBattleMinimapIconHero>(parent, template != null ? template : m_templateIconHero, keepsScale);

    private T List<T>(T icon) where T : KyBattleMinimapIcon
    {
        m_iconList.Add(icon);
        return icon;
    }

    private void ShowStage(Sprite[] sprites)
    {
        for (int i = 0; i < m_stageMapImages.Length; i++)
        {
            // On the large map the first two images take pictures 2 and 3 where these exist. With
            // three pictures, image 0 shows number 2 and image 1 falls back to number 1. An image
            // beyond the last picture gets null.
            bool hasLargeOne = m_isZoom && i < FirstZoomSprite && FirstZoomSprite + i < sprites.Length;
            m_stageMapImages[i].ShowSprite(sprites.ElementAtOrDefault(hasLargeOne ? FirstZoomSprite + i : i));
        }
        // More than one picture means that the first is the shape with its outline beside it; a
        // single picture is drawn opaque.
        if (m_stageMapImages.Length > 0) m_stageMapImages[0].SetAlpha(sprites.Length > 1 ? ShapeAlpha : 1);
    }

    /// <returns>the map's angle, which has gone the shorter way round</returns>
    private float Turn(float dt)
    {
        // The target may pass 360, as in 270 + 180 = 450; DeltaAngle below treats that as 90.
        float target = m_groupId == (int)EGroupId.Red && m_inverseMinimap ? m_baseRotY + 180 : m_baseRotY;
        if (KyConfigParam.IsMinimapRotate && m_transRotationPivot != null) target = m_transRotationPivot.EulerAngles.Y;
        float angle = m_transMapPivot.LocalEulerAngles.Z;
        // From 350 to a target of 10 the difference is 20, so the aim is 370 and the map turns 20
        // degrees on instead of 340 back.
        angle = KyGameUtility.CalcInterpolation(angle, angle + Maths.DeltaAngle(angle, target), TurnRate, dt);
        m_transMapPivot.SetAngle(angle);
        return angle;
    }

    /// <summary>How the stage lies on the map in this frame.</summary>
    /// <param name="rate">units of the map for a metre along x and z</param>
    public readonly record struct @pivot(Vector2 offset, Vector2 rate, float rot);
}
