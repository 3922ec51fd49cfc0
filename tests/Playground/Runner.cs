using Engine;

namespace Playground;

/// <summary>Moves a hero over the arena: runs, dashes, climbs, falls and strikes.</summary>
[Requires(typeof(RigidBody))]
public sealed class Runner : Component
{
    public Steering Steering = null!;
    public Transform View = null!;
    public Transform Model = null!;
    public ParticleSystem? Dust;
    public ParticleSystem? Flash;
    public AudioSource? DashSound;
    public AudioSource? StrikeSound;
    public AudioSource[] StepSounds = [];
    public float Speed = 6;
    public float DashSpeed = 13;
    public float DashTime = 0.28f;
    public float Gravity = 24;

    private const float Radius = 0.35f, StepDown = 0.35f;
    private static readonly int s_ground = LayerMask.Of("Default", "StageCollider").Bits;
    private RigidBody _body = null!;
    private Animator _animator = null!;
    private Vector3 _wish, _dashWay, _normal = Vector3.UnitY;
    private float _dashLeft, _strikeLeft, _fall;
    private int _strikes, _steps;
    private float _strideLeft;

    public bool IsGrounded { get; private set; }
    public bool IsDashing => _dashLeft > 0;
    public bool IsStriking => _strikeLeft > 0;

    protected override void CreationStep() => _body = GetComponent<RigidBody>()!;
    protected override void StartStep() => _animator = Model.GetComponentInChildren<Animator>()!;

    protected override void FrameStep()
    {
        Quaternion yaw = Maths.Euler(0, View.EulerAngles.Y, 0);
        Vector2 direction = Steering.Direction;
        _wish = Vector3.Transform(new Vector3(direction.X, 0, direction.Y), yaw);
        _strikeLeft -= Time.Delta;
        if (!IsDashing && Steering.TakeDash()) BeginDash();
        if (!IsStriking && Steering.TakeStrike()) BeginStrike();
        if (Dust != null) Dust.Emission = IsGrounded && (IsDashing || Horizontal(_body.Velocity).Length() > 4);
        Face();
        Animate();
        Sound();
    }

    protected override void FixedStep()
    {
        FindGround();
        Vector3 velocity = _body.Velocity, ahead = Horizontal(velocity);
        if (IsDashing)
        {
            _dashLeft -= Time.Delta;
            ahead = _dashWay * DashSpeed;
        }
        else
        {
            float speed = Speed * (IsStriking ? 0.35f : 1);
            float change = (IsGrounded ? _wish == Vector3.Zero ? 70 : 55 : 18) * Time.Delta;
            ahead = Maths.MoveTowards(ahead, _wish * speed, change);
        }
        if (IsGrounded)
        {
            // Along the slope, so that crests and ramps keep the feet on the ground.
            _fall = 0;
            float climb = _normal.Y > 0.1f ? -Vector3.Dot(_normal, ahead) / _normal.Y : 0;
            _body.Velocity = ahead with { Y = climb - 1 };
        }
        else
        {
            _fall -= Gravity * Time.Delta;
            _body.Velocity = ahead with { Y = _fall };
        }
        if (Transform.Position.Y < -10) Warp(new Vector3(0, 4, -43));
    }

    public void Warp(Vector3 place)
    {
        Transform.Position = place;
        _body.Velocity = Vector3.Zero;
        _fall = 0;
    }

    private void FindGround()
    {
        Vector3 hip = Transform.Position + new Vector3(0, Radius + 0.3f, 0);
        bool wasGrounded = IsGrounded;
        float reach = 0.3f + (wasGrounded && !IsDashing ? StepDown : 0.08f);
        IsGrounded = Physics.SphereCast(hip, Radius * 0.9f, -Vector3.UnitY, out RayHit hit, reach + Radius * 0.1f, s_ground, TriggerHits.Ignore) && hit.Normal.Y > 0.5f;
        _normal = IsGrounded ? hit.Normal : Vector3.UnitY;
    }

    private void BeginDash()
    {
        _dashWay = _wish == Vector3.Zero ? Horizontal(Transform.Forward).Normalized() : _wish.Normalized();
        _dashLeft = DashTime;
        _strikeLeft = 0;
        if (DashSound != null) DashSound.Play();
    }

    private void BeginStrike()
    {
        int kind = _strikes++ % 3;
        _strikeLeft = kind == 2 ? 0.8f : 0.5f;
        _animator.SetInteger("param_attack_type", kind + 1);
        if (StrikeSound != null) StrikeSound.PlayDelayed(0.2f);
        if (Flash != null) Flash.Play();
    }

    private void Face()
    {
        Vector3 way = IsDashing ? _dashWay : _wish;
        if (way == Vector3.Zero || IsStriking) return;
        float yaw = MathF.Atan2(way.X, way.Z) * Maths.RadiansToDegrees, now = Transform.EulerAngles.Y;
        float turn = Maths.DeltaAngle(now, yaw);
        Transform.EulerAngles = new Vector3(0, now + Math.Clamp(turn, -900 * Time.Delta, 900 * Time.Delta), 0);
    }

    private void Animate()
    {
        Vector3 velocity = Transform.InverseTransformDirection(Horizontal(_body.Velocity));
        _animator.SetFloat("move_front", velocity.Z, 0.1f, Time.Delta);
        _animator.SetFloat("move_side", velocity.X, 0.1f, Time.Delta);
        _animator.SetFloat("move_speed", velocity.Length(), 0.1f, Time.Delta);
        _animator.SetBool("bool_move", _wish != Vector3.Zero);
        _animator.SetBool("bool_dash", IsDashing);
        _animator.SetBool("bool_attack", IsStriking);
        _animator.SetBool("bool_air", !IsGrounded);
    }

    /// <summary>A step every 1.4 metres, as the running clip takes them.</summary>
    private void Sound()
    {
        _strideLeft -= IsGrounded && !IsDashing ? Horizontal(_body.Velocity).Length() * Time.Delta : 0;
        if (_strideLeft > 0 || StepSounds.Length == 0 || _wish == Vector3.Zero) return;
        _strideLeft = 1.4f;
        StepSounds[_steps++ % StepSounds.Length].Play();
    }

    private static Vector3 Horizontal(Vector3 v) => v with { Y = 0 };
}
