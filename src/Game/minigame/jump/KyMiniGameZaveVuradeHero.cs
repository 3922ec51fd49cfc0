namespace Vandrix;

/// <summary>The jump game's hero. It runs against the scrolling world, and jumps the higher the longer the button is held.</summary>
public sealed class KyMiniGameZaveVuradeHero : Component, ITrigger2D, IContact2D
{
    public enum State { Run, JumpUp, Jump, Dead }

    /// <summary>Of a normal that counts as ground: at most 10 degrees from upright.</summary>
    private const float GroundDot = 0.9848077f;

    /// <summary>Steps of rise that each jump gets, and while the button stays held.</summary>
    public int m_jumpAccelFrame = 1, m_maxJumpAccelFrame = 3;
    public float m_moveSpeed = 128, m_jumpUpSpeed = 400;

    /// <summary>Steps after a jump before the next one.</summary>
    public int m_ignoreNextJumpFrame;

    /// <summary>Before it lands.</summary>
    public int m_maxJumpCount = 2;
    public Tweener? m_weaponTweener, m_shieldTweener;

    /// <summary>Left of it the hero is lost.</summary>
    public float m_deadhLine = -192;

    public FramePlayer? m_pictures;
    public Sprite[] m_jumpPictures = [];

    private RectTransform m_trans = null!;
    private RigidBody2D m_rigidBody = null!;
    private Vector2 m_respawnPos;

    /// <summary>In the stage's units.</summary>
    private float m_gravityScale;
    private Sprite[] m_runPictures = [];

    /// <summary>The held button has had its jump.</summary>
    private bool m_isIgnorePressJump;
    private int m_jumpUpCount, m_jumpCount;
    private bool m_isGround = true;
    private State m_state;

    public bool IsPressJump { get; set; }
    public bool IsDead => m_state == State.Dead;

    public void onUpdate(float dt)
    {
        if (m_state == State.Dead)
        {
            m_rigidBody.Velocity = default;
            return;
        }
        if (!IsPressJump && (m_isGround || m_jumpCount < m_maxJumpCount)) m_isIgnorePressJump = false;
        if (m_state == State.Jump && m_isGround) (m_state, m_jumpCount) = (State.Run, 0);
        m_rigidBody.GravityScale = m_gravityScale * m_trans.WorldScale.Y;      // the window may have another size by now
        Vector2 velocity = m_rigidBody.Velocity;
        velocity.X = KyGameUtility.CalcInterpolation(velocity.X, m_moveSpeed * m_trans.WorldScale.X, 8, dt);
        if (m_state == State.Run) Run(ref velocity);
        else if (m_state == State.JumpUp) JumpUp(ref velocity);
        else Fly(ref velocity);
        m_rigidBody.Velocity = velocity;
        if (m_trans.AnchoredPosition.X < m_deadhLine) m_state = State.Dead;
        if (m_pictures != null) m_pictures!.Play(m_state == State.Run ? m_runPictures : m_jumpPictures);
    }

    public void ResetGame()
    {
        m_trans.AnchoredPosition = m_respawnPos;
        m_rigidBody.Velocity = default;
        IsPressJump = m_isIgnorePressJump = false;
        m_jumpUpCount = m_jumpCount = 0;                // else the next game's first jump would lack its second one
        m_isGround = true;
        m_state = State.Run;
    }

    public void OnTriggerEnter2D(BoxCollider2D other)
    {
        if (other.SceneObject.Layer == KyMiniGameBody.LAYER_ID_OBJ && m_weaponTweener != null && !m_weaponTweener!.Enabled)
            m_weaponTweener.PlayFromStart();
    }

    public void OnContact2D(BoxCollider2D other, Vector2 normal)
    {
        if (m_state == State.Jump && normal.Y > GroundDot) m_isGround = true;
    }

    protected override void CreationStep()
    {
        m_trans = (RectTransform)Transform;
        m_rigidBody = GetComponent<RigidBody2D>()!;
        m_respawnPos = m_trans.AnchoredPosition;
        m_gravityScale = m_rigidBody.GravityScale;
        if (m_pictures != null) m_runPictures = m_pictures!.m_frames;
    }

    private bool WantsJump => IsPressJump && !m_isIgnorePressJump;

    private void Run(ref Vector2 velocity)
    {
        if (WantsJump) TakeOff(ref velocity);
        else if (velocity.Y < 0)                                    // it has walked off an edge
        {
            m_isGround = false;
            m_jumpUpCount = 0;
            m_isIgnorePressJump = true;
            m_state = State.Jump;
        }
    }

    private void JumpUp(ref Vector2 velocity)
    {
        m_jumpUpCount++;
        if (m_jumpUpCount < m_jumpAccelFrame || (IsPressJump && m_jumpUpCount < m_maxJumpAccelFrame))
            velocity.Y = m_jumpUpSpeed * m_trans.WorldScale.Y;
        else m_state = State.Jump;
        if (!WantsJump || m_jumpUpCount < m_ignoreNextJumpFrame) return;
        m_isIgnorePressJump = true;
        m_jumpCount++;
        m_jumpUpCount = 0;
    }

    private void Fly(ref Vector2 velocity)
    {
        m_jumpUpCount++;
        if (WantsJump && m_jumpUpCount >= m_ignoreNextJumpFrame) TakeOff(ref velocity);
    }

    private void TakeOff(ref Vector2 velocity)
    {
        velocity.Y = m_jumpUpSpeed * m_trans.WorldScale.Y;
        m_isGround = false;
        m_isIgnorePressJump = true;
        m_state = State.JumpUp;
        m_jumpCount++;
        m_jumpUpCount = 0;
        KyAudioManager.PlaySe("se_ui_game_jump00");
    }
}
