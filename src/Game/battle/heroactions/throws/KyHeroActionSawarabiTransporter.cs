/*
 * Moves the front of the strip along its parent's Z axis and reports how far it has come. Each use
 * goes through two phases, Run up to the set distance and Linger until the object hides. The
 * damage field reads CurrentRange to stretch itself and takes the hiding as its signal to fade,
 * and the hero field asks IsEnablePushAttack and TransportPoint whom to carry. Reset and the
 * setters belong before each use.
 */
namespace Vandrix;

/// <summary>The front of a rolled strip: it runs ahead from the strip's origin, lingers, and hides.</summary>
public sealed class KyHeroActionSawarabiTransporter : Component
{
    /// <summary>Seconds that it still pushes after it has stopped.</summary>
    private const float REMAIN_TIME_PUSH_DAMAGE_AFTER_MOVE = 0.1f;

    private KyBattleHeroControl heroControl = null!;
    private float m_speed, m_disable_time, m_move_dist, disable_timer, move_timer, current_range;
    private bool isMove = true, isEnablePushAttack;
    private SceneObject m_transportPoint = null!;

    public float CurrentRange => current_range;

    /// <summary>Who is here or farther ahead is carried along.</summary>
    public SceneObject TransportPoint => m_transportPoint;

    public bool IsMove => isMove;
    public bool IsEnablePushAttack => isEnablePushAttack;

    public void Initialize(KyBattleHeroControl heroControl, KySkillParamGrowth growth)
    {
        this.heroControl = heroControl;
        m_transportPoint = new SceneObject("TransportPoint");
        m_transportPoint.Transform.SetParent(Transform, keepWorldPlacement: false);
        // Lies behind the front, so heroes whom the front has just passed are still carried: with
        // 1 here, those up to 1 behind it.
        m_transportPoint.Transform.LocalPosition = new Vector3(0, 0, -growth.Skill02Param01);
    }

    public void SetSpeed(float speed) => m_speed = speed;
    public void SetDist(float distance) => m_move_dist = distance;
    public void SetDisableTime(float seconds) => m_disable_time = seconds;
    public void SetRotation(Quaternion rotation) => Transform.Rotation = rotation;

    /// <summary>
    /// Sets back the progress only; speed, distance and time keep their last values until they are
    /// set again.
    /// </summary>
    public void Reset()
    {
        Transform.LocalPosition = Vector3.Zero;
        move_timer = disable_timer = current_range = 0;
        isMove = isEnablePushAttack = true;
    }

    protected override void FrameStep()
    {
        if (heroControl == null) SceneObject.SetActive(false);
        else if (isMove) Run(heroControl.Hero.deltaTime);
        else Linger(heroControl.Hero.deltaTime);
    }

    private void Run(float dt)
    {
        move_timer += dt;
        // Worked out from the whole time and cut at the distance: at a speed of 5 over 8, 1.5 s
        // gives 7.5 and 1.7 s gives 8 instead of 8.5, which ends the run.
        current_range = MathF.Min(move_timer * m_speed, m_move_dist);
        // A speed of zero ends the run at the first step; otherwise the front would never arrive
        // and the strip never end.
        isMove = m_speed > 0 && current_range < m_move_dist;
        Transform.LocalPosition = Transform.LocalPosition with { Z = current_range };
    }

    /// <summary>
    /// Pushing ends shortly after the stop, but the object stays until m_disable_time. In between,
    /// those inside the strip are hurt without being carried.
    /// </summary>
    private void Linger(float dt)
    {
        disable_timer += dt;
        if (disable_timer >= REMAIN_TIME_PUSH_DAMAGE_AFTER_MOVE) isEnablePushAttack = false;
        if (disable_timer >= m_disable_time) SceneObject.SetActive(false);
    }
}
