/*
 * Moves, scales and fades one icon, which stands for a battle target on a flat map with a ring
 * around it, or over the target's place on the screen in the view from above. A SetInfo method
 * that takes a target has to bind it first, since both update methods do nothing useful without
 * one. UpdateVandrixPosition and UpdateOverheadPosition then each move the icon one step of dt
 * towards its goal, sharing its alpha and scale. IsInterpolation links them: the overhead update
 * sets it, and the ring update clears it once the icon arrives or is hidden.
 */
using battle;

namespace Vandrix;

/// <summary>A land, a relay point or a hero on the target ring, or the cursor that marks one of them.</summary>
public sealed class KyBattleVandrixIcon : Component
{
    private const float FadeRate = 8, LandFadeRate = 4, ArrivalDistance = 10;

    public Image m_Icon = null!;
    public Image? m_IconDead;
    public Button? m_button;
    public Graphic? m_graphicCast;
    public float m_maxDistance = 50, m_minDistance = 10;

    /// <summary>At its place on the map, on the ring, and seen from above.</summary>
    public float m_maxScale = 1, m_minScale = 0.75f, m_overheadScale = 0.75f;
    public float m_scaleInter = 3;
    public Vector3 m_overheadOffset;

    /// <summary>By the index of the land.</summary>
    public Sprite[] m_SpriteList = [];

    /// <summary>The land's letter, where its sprite has none; and the hero's ring, which takes the team's colour.</summary>
    public TextLabel? m_txtName;
    public Image? m_imgTeamRing;

    /// <summary>Fades all of the icon with its picture.</summary>
    public CanvasGroup? m_group;

    private KyBattleObject? m_targetObj;
    private IBattleVandrixIconCallback? m_callback;
    private float m_alpha = 1;

    public KyBattleObject? Target => m_targetObj;
    /// <summary>
    /// Without a target this is the enum's zero value, so check Target first where the difference
    /// matters.
    /// </summary>
    public TARGET_TYPE Type => m_targetObj != null ? m_targetObj.m_Type : default;
    public int TargetId => m_targetObj != null ? m_targetObj.Id : 0;
    public int GroupId => m_targetObj != null ? m_targetObj.GroupId : 0;
    public bool IsStageIcon => Type is TARGET_TYPE.LAND or TARGET_TYPE.RELAYPOINT;
    public float MaxDistance => m_maxDistance;
    public float MinDistance => m_minDistance;
    public RectTransform rectTransform => (RectTransform)Transform;
    /// <summary>
    /// Width after the icon's own scale, without that of its parents: 100 wide at scale 0.75 gives
    /// 75.
    /// </summary>
    public float ShownWidth => rectTransform.Rect.Width * Transform.LocalScale.X;

    /// <summary>The target's hit points at the last layout.</summary>
    public int PreHp { get; private set; }

    /// <summary>It is on its way from the view from above to the ring.</summary>
    public bool IsInterpolation { get; private set; }
    public bool IsHideTarget { get; set; }
    public float BaseScale { get; set; } = 1;
    public float InterPosVandrix { get; set; } = 8;
    public float InterPosOverhead { get; set; } = 8;

    /// <summary>How far other icons have pushed it, and how they push in this frame.</summary>
    public Vector3 OffsetPos { get; set; }
    public Vector2 OffsetForce { get; set; }

    /// <summary>From the ring's middle, as the camera is turned.</summary>
    public Vector3 PivotLocalTargetPos { get; set; }
    /// <summary>
    /// Has to be set before UpdateVandrixPosition, which reads X and Z as the direction on the
    /// ring; a length of 1 puts the icon exactly at the radius.
    /// </summary>
    public Vector3 PivotLocalTargetDir { get; set; }
    public float PivotDistance { get; set; }

    public void SetInfoCursor(int aGroupId) => m_Icon.Color = KyBattleUtility.GetTeamColor(aGroupId);

    public void SetInfoLand(KyBattleObject aTarget, IBattleVandrixIconCallback aCallback)
    {
        SetInfoRelay(aTarget, aCallback);
        m_Icon.Color = KyBattleUtility.GetTeamColor(aTarget.GroupId);
        if (m_IconDead != null) m_IconDead.Color = m_Icon.Color;
    }

    public void SetInfoRelay(KyBattleObject aTarget, IBattleVandrixIconCallback aCallback)
    {
        Bind(aTarget, aCallback);
        int index = KyBattleUtility.GetLandIndexId(aTarget.Id);
        // Land indexes count from 1 and sprites from 0, and higher indexes wrap round. With 5
        // sprites, index 1 takes sprite 0, index 6 takes (6 - 1) % 5 = 0, and an index of 0 or
        // less is raised to sprite 0.
        if (m_SpriteList.Length > 0) m_Icon.Sprite = m_SpriteList[Math.Max(0, index - 1) % m_SpriteList.Length];
        if (m_txtName != null) m_txtName.Text = KyBattleUtility.GetLandName(index);
    }

    public void SetInfoHero(structure.Player aPlayer, KyBattleObject aTarget, IBattleVandrixIconCallback aCallback)
    {
        // Leaves before Bind when the hero's data is missing, so the icon then keeps its former
        // target, callback and picture.
        if (aPlayer.heroInfo is not { } info || KyMasterDataHero.GetById(info.heroId) is not { } hero) return;
        Bind(aTarget, aCallback);
        if (m_imgTeamRing != null) m_imgTeamRing.Dye(KyBattleUtility.GetTeamColor(aTarget.GroupId));
        KyBattleGuiResourceHolder.GetHeroDeckIcon(
            KyBattleGuiResourceHolder.GetHeroFaceName(hero.file, info.costumeNo, aTarget.Id), m_Icon.ShowSprite);
    }

    public void SetSelectedIcon(KyBattleVandrixIcon aTarget) => MoveUnder(aTarget.Transform);

    public void MoveUnder(Transform parent)
    {
        // With false the local values outlast the change of parent, and the lines below reset
        // them, so that the icon sits on its new parent without an old shift, turn or scale.
        Transform.SetParent(parent, false);
        rectTransform.AnchoredPosition = Vector2.Zero;
        Transform.LocalRotation = Quaternion.Identity;
        Transform.LocalScale = Vector3.One;
    }

    public void EnableTouch() => SetTouchable(true);
    public void DisableTouch() => SetTouchable(false);
    public void OnTouchBegin() => m_callback?.OnTouchBeginIcon(this);
    public void OnTouchEnd() => m_callback?.OnTouchEndIcon(this);
    public float GetAlpha() => m_alpha;

    public void SetAlpha(float aAlpha)
    {
        // Kept apart from the graphics because FadeTo goes on from this value and the hiding test
        // reads it, whichever of the two below is faded.
        m_alpha = aAlpha;
        if (m_group != null) m_group.Alpha = aAlpha;
        else m_Icon.SetAlpha(aAlpha);
    }

    public void FadeTo(float alpha, float dt, float rate = FadeRate) => SetAlpha(KyGameUtility.CalcInterpolation(m_alpha, alpha, rate, dt));

    /// <param name="aIgnoreHide">also a hidden target is placed</param>
    public void UpdateVandrixPosition(float aRadius, in KyBattleVandrix.pivot aPivot, float dt, bool aIgnoreHide)
    {
        // Taken before the test below, so that a hero is hidden in the same call in which its
        // death is seen. This holds even with aIgnoreHide, while lands and relay points stay at
        // zero hit points.
        if (m_targetObj != null) PreHp = m_targetObj.Hp;
        if (m_targetObj == null || (Type == TARGET_TYPE.PLAYER && PreHp <= 0))
        {
            Hide();
            return;
        }
        if ((m_targetObj.IsHide() || IsHideTarget) && !aIgnoreHide)
        {
            // On its way back from the overhead view the icon fades out and is still placed below
            // until its alpha runs out; otherwise the rate of 0 makes it vanish at once.
            FadeTo(0, dt, IsInterpolation ? FadeRate : 0);
            if (m_alpha <= float.Epsilon)
            {
                Hide();
                return;
            }
        }
        else if (IsStageIcon || !IsInterpolation) FadeTo(1, dt);
        if (IsStageIcon) m_Icon.Dye(KyBattleUtility.GetTeamColor(GroupId));

        Vector3 world = m_targetObj.Transform.Position;
        // The shift comes before the turn, so pos is in unturned map units. With rate 2 and pos
        // (-5, 0), world X 10 and Z 20 give (15, 40); a turn of 90 degrees makes that (-40, 15),
        // before parent_scale.
        Vector2 onMap = new Vector2(world.X, world.Z) * aPivot.rate + aPivot.pos;
        onMap = Vector2.Transform(onMap, Matrix3x2.CreateRotation(aPivot.rot * Maths.DegreesToRadians)) * aPivot.parent_scale;
        // Only the second axis is scaled, so a parent_scale.Y of 0.5 makes the ring an ellipse
        // half as high as it is wide.
        Vector2 onRing = new Vector2(PivotLocalTargetDir.X, PivotLocalTargetDir.Z * aPivot.parent_scale.Y) * aRadius;
        // The ring's point is taken only if it is no farther out than the map's point on both
        // axes. Ring (60, 80) against map (90, 120) keeps the icon on the ring at the small scale;
        // against map (30, 40) it stands at its map place at the large one.
        bool isOutside = MathF.Abs(onRing.X) <= MathF.Abs(onMap.X) && MathF.Abs(onRing.Y) <= MathF.Abs(onMap.Y);
        Approach(OffsetPos + new Vector3(isOutside ? onRing : onMap, 0), BaseScale * (isOutside ? m_minScale : m_maxScale), dt);
    }

    public void UpdateOverheadPosition(float dt)
    {
        if (m_targetObj == null) return;
        // Keeps the present depth, so the icon moves only across the screen. This path sets the
        // world position, whereas the ring path sets the anchored one.
        Vector3 goal =
            (KyBattleController.WorldToScreenPos(m_targetObj.Transform.Position) + m_overheadOffset) with { Z = Transform.Position.Z };
        Transform.Position = KyGameUtility.CalcInterpolation(Transform.Position, goal, InterPosOverhead, dt, 0);
        ScaleTo(BaseScale * m_overheadScale, FadeRate, dt);
        if (Type == TARGET_TYPE.LAND) FadeTo(0, dt, LandFadeRate);
        else FadeTo(1, dt);
        // Set on every overhead step, so that the ring update knows the icon has to travel back
        // and, if its target hides meanwhile, fades it instead of cutting it off.
        IsInterpolation = true;
    }

    /// <summary>
    /// Switches on the picture but not the icon's own object; Approach does that when the icon is
    /// first placed.
    /// </summary>
    private void Bind(KyBattleObject target, IBattleVandrixIconCallback callback)
    {
        m_targetObj = target;
        m_callback = callback;
        PreHp = target.Hp;
        m_Icon.SceneObject.SetActive(true);
        if (m_IconDead != null) m_IconDead.SceneObject.SetActive(false);
    }

    private void SetTouchable(bool isTouchable)
    {
        if (m_button != null) m_button.Enabled = isTouchable;
        if (m_graphicCast != null) m_graphicCast.Enabled = isTouchable;
    }

    /// <summary>
    /// Leaves the alpha alone, so an icon that had faded out fades in again from there. Approach
    /// reads the inactive state as a sign to skip the glide.
    /// </summary>
    private void Hide()
    {
        SceneObject.SetActive(false);
        IsInterpolation = false;
    }

    /// <summary>An icon that was hidden is there at once.</summary>
    private void Approach(Vector3 goal, float scale, float dt)
    {
        // Has to be read before the next line, which makes it true in every case.
        bool wasShown = SceneObject.ActiveSelf;
        SceneObject.SetActive(true);
        ScaleTo(scale, wasShown ? m_scaleInter : 0, dt);
        Vector3 place =
            KyGameUtility.CalcInterpolation(new Vector3(rectTransform.AnchoredPosition, 0), goal, wasShown ? InterPosVandrix : 0, dt, 0);
        rectTransform.AnchoredPosition = place.AsVector2();
        // Arrival only ends the special fading rules; the icon goes on following its goal in later
        // calls.
        if (Vector3.Distance(place, goal) <= ArrivalDistance) IsInterpolation = false;
    }

    private void ScaleTo(float scale, float rate, float dt)
    {
        // X stands for both axes, as they are always written together here.
        float now = KyGameUtility.CalcInterpolation(Transform.LocalScale.X, scale, rate, dt);
        Transform.LocalScale = new Vector3(now, now, 1);
    }
}
