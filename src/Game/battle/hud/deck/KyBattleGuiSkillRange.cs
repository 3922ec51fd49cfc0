/*
 * Keeps a list of requested ranges and draws the last one with a circle or a box image below a
 * common root. Open, OpenCircle and Close change the list, and ShowNewest then redraws the mark
 * and tells the event handlers. After each frame step AfterFrameStep turns the root towards the
 * player's target if the shape has a direction. The view state links the two: ShowNewest sets
 * Opening, the first turn makes it Open, and closing the last range sets Close.
 */
using static Vandrix.MASTER_HERO_ID;

namespace Vandrix;

/// <summary>Marks on the ground what an aimed skill will cover. Of several that are asked for it shows the newest.</summary>
public sealed class KyBattleGuiSkillRange : YbComponent
{
    private const string NAME_ROOT = "Area", NAME_CIRCLE = "ImageCircle", NAME_BOX = "ImageBox";
    private const float ROT_INTER = 8;

    /// <summary>
    /// Oldest first, and the last one is shown. Add removes an earlier entry of the same id, so an
    /// id occurs at most once.
    /// </summary>
    private readonly List<SkillRangeItem> rangeItems = [];
    private readonly List<IGuiSkillRangeEventHandler> eventHandlers = [];
    private Transform? m_tfRootLink;
    private Image m_imgRangeCircle = null!, m_imgRangeBox = null!;
    private bool m_isScaling, m_hideTeleportAttackRange;
    private float m_skillRangeScalingRatio = 1, m_heroScalingRatio = 1;
    private KyBattlePlayer? m_battlePlayerLink;
    private EViewState m_viewState;

    private enum EViewState { Close, Opening, Open }
    private enum SkillRangeType { Normal, Circle }

    public void SetBattlePlayer(KyBattlePlayer? aPlayer) => m_battlePlayerLink = aPlayer;
    public void AddEventHandler(IGuiSkillRangeEventHandler aHandler) => eventHandlers.Add(aHandler);
    public Quaternion GetCurrentRootRotation() => m_tfRootLink != null ? m_tfRootLink.Rotation : default;

    /// <param name="aScaleRatio">by which skills reach further</param>
    /// <param name="aScaleMax">by which the hero, and the mark with it, has grown</param>
    public void SetScalingRatio(bool aIsScaling, float aScaleRatio, float aScaleMax)
    {
        m_isScaling = aIsScaling;
        m_skillRangeScalingRatio = aScaleRatio;
        m_heroScalingRatio = aScaleMax;
    }

    /// <summary>
    /// Open ignores these ids, while OpenCircle does not ask. The last card depends on a master
    /// parameter that is read once at awake.
    /// </summary>
    public bool IsRangeNotNeedSkill(int skillId) => (MASTER_CARD_ID)skillId switch
    {
        MASTER_CARD_ID.SP_SKILL14 or MASTER_CARD_ID.SP_SKILL31 or MASTER_CARD_ID.SP_SKILL48 => true,
        MASTER_CARD_ID.SP_SKILL50 or MASTER_CARD_ID.SP_SKILL61 or MASTER_CARD_ID.SP_SKILL69 => true,
        MASTER_CARD_ID.CARD_5_G_0003 => m_hideTeleportAttackRange,
        _ => false,
    };

    /// <summary>The shown skill goes where the hero faces, whatever its target.</summary>
    public bool IsFixedDirectionSkill() => rangeItems.Count > 0 && (MASTER_CARD_ID)rangeItems[^1].Id switch
    {
        >= MASTER_CARD_ID.SP_SKILL_AT00 and <= MASTER_CARD_ID.SP_SKILL50 => rangeItems[^1].Id % 10 == 0,
        MASTER_CARD_ID.SP_SKILL54 or MASTER_CARD_ID.SP_SKILL55 or MASTER_CARD_ID.SP_SKILL57 => true,
        MASTER_CARD_ID.SP_SKILL58 or MASTER_CARD_ID.SP_SKILL60 => true,
        >= MASTER_CARD_ID.HR_ACTION60_1 and <= MASTER_CARD_ID.HR_ACTION60_4 => true,
        _ => false,
    };

    public void Open(int id, KySkillParamGrowth? aSkill)
    {
        if (aSkill?.SkillParamLink is { } record) Open(id, record.area_shape, aSkill.AreaRange, record.area_param2, record.area_param3);
    }

    public void Open(int id, int area_shape, float area_range, float area_param2, float area_param3)
    {
        if (IsRangeNotNeedSkill(id)) return;
        Add(new SkillRangeItem(id, SkillRangeType.Normal, (MASTER_HERO_ID)area_shape, area_range, area_param2, area_param3, default));
    }

    public void OpenCircle(int id, float range, Vector3 positionInUICoordinate) =>
        Add(new SkillRangeItem(id, SkillRangeType.Circle, 0, range, 0, 0, positionInUICoordinate));

    /// <param name="id">below 0: all</param>
    public void Close(int id)
    {
        // After the clear, Remove finds nothing and the code goes on to hide the mark.
        if (id < 0) rangeItems.Clear();
        Remove(id);
        if (rangeItems.Count > 0)
        {
            // While other ranges remain, the handlers get OnOpen with the id of the newest one and
            // no OnClose, even if the closed id was not in the list.
            ShowNewest();
            return;
        }
        if (m_tfRootLink != null) m_tfRootLink.SceneObject.SetActive(false);
        m_viewState = EViewState.Close;
        foreach (IGuiSkillRangeEventHandler handler in eventHandlers) handler.OnClose(id);
    }

    protected override void _onAwake()
    {
        m_hideTeleportAttackRange = KyMasterDataAll.GetById(vdx_Param_All_ID.BATTLE_HIDE_TELEPORT_ATTACK_RANGE_ENABLE) is { param1: 1 };
        m_tfRootLink = Transform.FindDeepChild(NAME_ROOT);
        // Without a root nothing can be drawn, yet the list is still kept and the handlers are
        // still told.
        if (m_tfRootLink == null) return;
        m_imgRangeCircle = m_tfRootLink.FindDeepChild(NAME_CIRCLE)!.GetComponent<Image>()!;
        m_imgRangeBox = m_tfRootLink.FindDeepChild(NAME_BOX)!.GetComponent<Image>()!;
        m_tfRootLink.SceneObject.SetActive(false);
    }

    protected override void AfterFrameStep()
    {
        // Any state but Close implies a root and at least one item: ShowNewest leaves Close only
        // when there is a root, and Close returns to it when the list is empty. The index here and
        // the unchecked root below rely on that.
        if (m_viewState == EViewState.Close || m_battlePlayerLink is null || !IsDirectional(rangeItems[^1])) return;
        KyBattleObject? target = m_battlePlayerLink.GetSkillTargetBattleObject();
        // The skill's own target goes first, and the player's general target stands in when there
        // is none.
        if (target == null) target = m_battlePlayerLink.GetTargetBattleObject();
        Transform root = m_tfRootLink!;
        // Dropping the height keeps the mark flat on the ground. A zero way stands for no target,
        // a fixed direction or a target right at the root, and it also keeps LookRotation from
        // getting a vector without direction.
        Vector3 way = target == null || IsFixedDirectionSkill() ? Vector3.Zero : (target.Transform.Position - root.Position) with { Y = 0 };
        // Rate 0 is used for the first turn after opening and ROT_INTER for later ones. A range
        // that replaces another while the state is Open keeps ROT_INTER.
        float rate = m_viewState == EViewState.Opening ? 0 : ROT_INTER, dt = KyTimer.GetTimer(TIMER.SYSTEM).deltaTime;
        // The local identity is the direction the parent faces, so the mark swings back to it; the
        // other branch turns in world space.
        if (way == Vector3.Zero) root.LocalRotation = KyGameUtility.CalcInterpolation(root.LocalRotation, Quaternion.Identity, rate, dt);
        else root.Rotation = KyGameUtility.CalcInterpolation(root.Rotation, Maths.LookRotation(way), rate, dt);
        m_viewState = EViewState.Open;
    }

    /// <summary>
    /// A circle around the root looks the same at every angle, so it needs turning only when
    /// AreaParam3 moves it forward.
    /// </summary>
    private static bool IsDirectional(in SkillRangeItem item) => item.AreaShape switch
    {
        AREA_FAN or AREA_SQUARE or AREA_SET_FAN or AREA_SET_SQUARE or AREA_SQUARE_OFFSET or AREA_SET_SQUARE_OFFSET => true,
        AREA_CIRCLE or AREA_SET_CIRCLE or AREA_ENEMY_ONE_SET_CIRCLE or AREA_CIRCLE_OFFSET => item.AreaParam3 > 0,
        _ => false,
    };

    /// <summary>
    /// Size and position take the same ratio, so a shape keeps its place relative to the root. A
    /// box 6 long with its centre at 3 becomes, at ratio 0.5, 3 long with its centre at 1.5, and
    /// still begins at 0.
    /// </summary>
    private static void Place(Image image, Vector3 scale, Vector3 position, float angle, float ratio)
    {
        image.Transform.LocalScale = scale * ratio;
        image.Transform.LocalPosition = position * ratio;
        image.Transform.SetAngle(angle);
        image.Enabled = true;
    }

    private void Add(in SkillRangeItem item)
    {
        // Asking again for a known id moves it to the end with its new values, which makes it the
        // newest.
        Remove(item.Id);
        rangeItems.Add(item);
        ShowNewest();
    }

    private void Remove(int id)
    {
        int at = rangeItems.Count - 1;
        while (at >= 0 && rangeItems[at].Id != id) at--;
        if (at >= 0) rangeItems.RemoveAt(at);
    }

    private void ShowNewest()
    {
        // The list must not be empty here; both callers make sure of it.
        SkillRangeItem item = rangeItems[^1];
        if (m_tfRootLink != null)
        {
            // Both images go off first, and Place switches on the one it uses. A shape that
            // DrawShape does not know therefore shows neither.
            m_imgRangeCircle.Enabled = m_imgRangeBox.Enabled = false;
            if (item.Type == SkillRangeType.Normal) DrawShape(item);
            else
            {
                // The disc's position is local to the root, so a turn left over from an earlier
                // aimed shape would carry it to another spot.
                m_tfRootLink.LocalRotation = Quaternion.Identity;
                DrawDisc(item.AreaRange, item.Position, 360, m_skillRangeScalingRatio);
            }
            m_tfRootLink.SceneObject.SetActive(true);
            if (m_viewState != EViewState.Open) m_viewState = EViewState.Opening;
        }
        foreach (IGuiSkillRangeEventHandler handler in eventHandlers) handler.OnOpen(item.Id);
    }

    private void DrawShape(in SkillRangeItem item)
    {
        float range = item.AreaRange, ratio = ScalingRatio(item.AreaShape);
        // AreaParam2 is the width and the range is the length.
        var box = new Vector3(item.AreaParam2, range, 1);
        switch (item.AreaShape)
        {
            case AREA_FAN or AREA_SET_FAN:
                DrawDisc(range, Vector3.Zero, item.AreaParam2, ratio);
                break;
            case AREA_CIRCLE or AREA_SET_CIRCLE or AREA_CIRCLE_OFFSET:
                DrawDisc(range, Vector3.UnitY * item.AreaParam3, 360, ratio);
                break;
            case AREA_SQUARE or AREA_SET_SQUARE:
                // The box is placed by its centre, so half the range brings its near edge to the
                // root: a range of 6 covers 0 to 6.
                Place(m_imgRangeBox, box, Vector3.UnitY * (range / 2), 0, ratio);
                break;
            case AREA_SQUARE_OFFSET or AREA_SET_SQUARE_OFFSET:
                // The offset moves the whole box forward: range 6 with offset 2 puts the centre at
                // 5 and covers 2 to 8.
                Place(m_imgRangeBox, box, Vector3.UnitY * (range / 2 + item.AreaParam3), 0, ratio);
                break;
        }
    }

    /// <param name="degrees">of the fan, which opens to both sides</param>
    private void DrawDisc(float radius, Vector3 position, float degrees, float ratio)
    {
        m_imgRangeCircle.FillAmount = degrees / 360;
        // Turning by half the angle centres the fan on the forward direction: 90 degrees give a
        // fill of 0.25 and a turn of 45. A full disc needs no turn.
        Place(m_imgRangeCircle, new Vector3(2 * radius), position, degrees < 360 ? degrees / 2 : 0, ratio);
    }

    private float ScalingRatio(MASTER_HERO_ID shape)
    {
        if (!m_isScaling) return 1;
        bool keepsSize = shape is AREA_SET_FAN or AREA_SET_SQUARE or AREA_SET_CIRCLE or AREA_SET_SQUARE_OFFSET
            || rangeItems[0].Id == (int)MASTER_CARD_ID.CARD_SE_2022_040;
        float hero = m_heroScalingRatio > float.Epsilon ? m_heroScalingRatio : 1;
        // Dividing by the hero's growth cancels what the mark inherits from the hero. With a skill
        // ratio of 1.5 and a hero ratio of 2 the result is 0.75, or 0.5 for a shape that keeps its
        // size. The clamp holds it between 0.001 and 10.
        return Math.Clamp((keepsSize ? 1 : m_skillRangeScalingRatio) / hero, 0.001f, 10);
    }

    private readonly record struct SkillRangeItem(
        int Id, SkillRangeType Type, MASTER_HERO_ID AreaShape, float AreaRange, float AreaParam2, float AreaParam3, Vector3 Position);
}
