/*
 * Gives scrolling objects their placement and movement. CreationStep finds the transform and body
 * first and calls _onAwake last, so a subclass can already use the position members there. SetPos
 * works in the parent's anchored units, while Move shifts the body in world units.
 */
namespace Vandrix;

/// <summary>What scrolls past the jump game's hero.</summary>
public abstract class KyMiniGameZaveVuradeObj : Component
{
    /// <summary>In each step, beside the scrolling.</summary>
    public float m_moveSpeed;

    private RectTransform m_trans = null!;
    private RigidBody2D m_rigid = null!;

    public float PosX => m_trans.AnchoredPosition.X;

    public void SetParentTrans(RectTransform parent) => m_trans.SetParent(parent, keepWorldPlacement: false);
    public void SetPos(float x, float y) => m_trans.AnchoredPosition = new Vector2(x, y);
    public void SetPosX(float x) => SetPos(x, m_trans.AnchoredPosition.Y);

    /// <summary>
    /// The world scale turns stage units into world units: speeds of -2 and -6 at scale 0.5 move
    /// the body 4 to the left.
    /// </summary>
    public virtual void Move(float aScrollSpeed) =>
        m_rigid.MovePosition(m_rigid.Position + new Vector2((m_moveSpeed + aScrollSpeed) * m_trans.WorldScale.X, 0));

    protected virtual void _onAwake() { }

    protected override void CreationStep()
    {
        m_trans = (RectTransform)Transform;
        m_rigid = GetComponent<RigidBody2D>()!;
        _onAwake();
    }
}
