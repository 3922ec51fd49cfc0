/*
 * Keeps a land's mark in step with the stage. SetInfoLand must bind the land first, since
 * UpdatePosition returns at once without one. After that each UpdatePosition has the base place
 * the mark and call UpdateColor. The last size and owner are remembered, so resizing and
 * recolouring happen only on a change.
 */
namespace Vandrix;

/// <summary>A land on the minimap: its letter, its area to scale, and a warning while it is being taken.</summary>
public sealed class KyBattleMinimapIconLand : KyBattleMinimapIcon
{
    public Image m_IconNumber = null!, m_AreaMask = null!, m_Warning = null!;

    /// <summary>By the land's index; the last one serves all further lands.</summary>
    public Sprite[] m_DefaultFreeNumberSprites = [], m_DefaultBlueNumberSprites = [], m_DefaultRedNumberSprites = [];

    /// <summary>The letter on the sprite, and its colour on a free land.</summary>
    public TextLabel m_txtLetter = null!;
    public Color m_freeLetterColor = Color.Black;
    public KyUguiTweenGroup m_twGroup = new();

    private KyStageLand m_targetLand = null!;
    /// <summary>
    /// The owner starts at -1 so that the first UpdateColor finds a difference and dresses the
    /// mark.
    /// </summary>
    private int m_NumberIndex, m_OldGroupId = -1;
    private float m_OldAreaSize = -1;

    public void SetInfoLand(KyStageLand aTarget, int groupId, float blueTeamIconAddRot, float redTeamIconAddRot)
    {
        m_targetObj = m_targetLand = aTarget;
        m_NumberIndex = KyBattleUtility.GetLandIndexId(aTarget) - 1;
        m_txtLetter.Text = KyBattleUtility.GetLandName(m_NumberIndex + 1);
        // Needs both the land and m_NumberIndex, so it comes after them.
        UpdateColor(0);
        Transform.SetAngle(groupId == (int)EGroupId.Blue ? blueTeamIconAddRot - 90 : redTeamIconAddRot + 90);
    }

    public override void UpdatePosition(in KyBattleMinimap.pivot aPivot, float dt, float aMapRot)
    {
        if (m_targetLand == null) return;
        base.UpdatePosition(aPivot, dt, aMapRot);
        m_IconNumber.Transform.Rotation = Quaternion.Identity;          // letters stay upright on a map that turns
        if (m_targetLand.AreaSize != m_OldAreaSize)
        {
            m_OldAreaSize = m_targetLand.AreaSize;
            // The size is doubled before scaling: 5 gives 10 times the rate.
            m_AreaMask.RectTransform.SizeDelta = 2 * m_OldAreaSize * aPivot.rate;
        }
        bool isBeingTaken = m_targetLand.IsCapturingArea && m_targetLand.GroupId != (int)EGroupId.Free;
        // Tested before SetActive below, so the tween starts once as the warning appears and not
        // again on every update.
        if (isBeingTaken && !m_Warning.SceneObject.ActiveSelf) m_twGroup.Play(true);
        m_Warning.SceneObject.SetActive(isBeingTaken);
        if (isBeingTaken) m_Warning.Dye(KyBattleUtility.GetTeamColor((int)m_targetLand.m_capturingGroupId));
    }

    protected override void UpdateColor(float dt)
    {
        if (m_targetLand.GroupId == m_OldGroupId) return;
        m_OldGroupId = m_targetLand.GroupId;
        m_AreaMask.Dye(KyBattleUtility.GetTeamColor(m_OldGroupId));
        (Sprite[] sprites, m_txtLetter.Color) = (EGroupId)m_OldGroupId switch
        {
            EGroupId.Blue => (m_DefaultBlueNumberSprites, Color.White),
            EGroupId.Red => (m_DefaultRedNumberSprites, Color.White),
            _ => (m_DefaultFreeNumberSprites, m_freeLetterColor),
        };
        // With three sprites, index 5 becomes 2; an empty array gives -1, for which
        // ElementAtOrDefault returns null instead of throwing.
        m_IconNumber.ShowSprite(sprites.ElementAtOrDefault(Math.Min(m_NumberIndex, sprites.Length - 1)));
    }
}
