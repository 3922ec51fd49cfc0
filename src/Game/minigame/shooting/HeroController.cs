/*
 * Carries the player's ship through appearing, moving, firing and being hit. Setup must come
 * before the rest, since it provides the owner, the positions and the state controller. Follow
 * turns game states into ship states; Miss goes the other way and ends the game. The class has no
 * frame step, so Move, Fire and UpdateCoolTime act only when a caller runs them.
 */
using System.Reactive.Linq;
using minigame.shooting.events;
using minigame.shooting.state;

namespace minigame.shooting;

/// <summary>The player's ship. It fires by itself.</summary>
public sealed class HeroController : Component
{
    private const float EffectSeconds = 5;

    /// <summary>Units a second.</summary>
    public float speed;
    public BulletController bulletTemplate = null!;
    public float coolTimeSeconds;
    public Vector3 bulletOffset;
    public BoxCollider2D boxCollider = null!;
    public PositionTween appearanceTweener = null!;
    public PoolableEffect deadEffectTemplate = null!;

    private RectTransform cachedParent = null!, bulletParent = null!;
    private ShootingController owner = null!;
    private float currentCoolTimeSeconds;
    private Vector3 appearancePosition, hiddenPosition;

    /// <summary>From a hit to the next game.</summary>
    private bool isDead;

    public HeroStateController StateController { get; private set; } = null!;
    public Transform CachedTransform { get; private set; } = null!;
    public bool CanFire => currentCoolTimeSeconds <= 0;

    public HeroController Setup(
        ShootingController owner,
        Vector3 appearancePosition,
        Vector3 hiddenPosition,
        RectTransform bulletParent,
        HeroStateController.State initialState)
    {
        this.owner = owner;
        cachedParent = (RectTransform)Transform.Parent!;
        CachedTransform.LocalPosition = hiddenPosition;
        (this.bulletParent, this.appearancePosition, this.hiddenPosition) = (bulletParent, appearancePosition, hiddenPosition);
        // Comes after the fields above, because the controller is handed this ship, whose methods
        // read the owner and both positions. Follow needs the controller, so the subscription is
        // last.
        StateController = new HeroStateController(this, owner, initialState);
        owner.Broker.Receive<ChangedGameState>().Subscribe(Follow).BindTo(this);
        return this;
    }

    public void Appearance()
    {
        (appearanceTweener.From, appearanceTweener.To) = (hiddenPosition, appearancePosition);
        appearanceTweener.PlayFromStart();
        // Take(1) ends the subscription with this run; otherwise a second Appearance would publish
        // AppearancedHero twice.
        appearanceTweener.Finished.AsObservable().Take(1).Subscribe(_ => owner.Broker.Publish(AppearancedHero.Get())).BindTo(this);
    }

    public void AppearanceImmediate() => CachedTransform.LocalPosition = appearancePosition;
    public void HiddenImmediate() => CachedTransform.LocalPosition = hiddenPosition;

    public void Move(Vector3 velocity)
    {
        Vector3 position = CachedTransform.LocalPosition + velocity * (speed * Time.Delta);
        // With the parent at 0 and 400 wide and a box of 40, X stays between -160 and 160. Max
        // keeps the limit from going negative, since Math.Clamp throws when its lower bound is
        // above the upper one.
        float limit = MathF.Max(0, cachedParent.AnchoredPosition.X - boxCollider.Size.X + cachedParent.Rect.Width / 2);
        CachedTransform.LocalPosition = position with { X = Math.Clamp(position.X, -limit, limit) };
    }

    public void Fire()
    {
        bulletTemplate.Rent(bulletParent, CachedTransform.LocalPosition + bulletOffset, Quaternion.Identity, Vector3.UnitY);
        // Fire does not ask CanFire itself; that is up to the caller. The time is set and not
        // added, so a long pause saves up no extra shots. From 0.25, frames of 0.1 second lead to
        // 0.15, 0.05 and -0.05, and the third one allows the next shot.
        currentCoolTimeSeconds = coolTimeSeconds;
        KyAudioManager.PlaySe("se_ui_game_shot00");
    }

    public void UpdateCoolTime() => currentCoolTimeSeconds -= Time.Delta;
    public void Resurrection() => isDead = false;

    /// <summary>One hit ends the game.</summary>
    public void Miss()
    {
        // Two bullets at the same moment end the game once. Further hits are ignored until
        // Resurrection clears the flag.
        if (isDead) return;
        isDead = true;
        PoolableEffect effect = deadEffectTemplate.Rent().RePlayTweeners(PlayDirection.Forward).ReturnByTimer(EffectSeconds);
        effect.CachedTransform.SetParent(cachedParent, keepWorldPlacement: false);
        effect.CachedTransform.LocalPosition = CachedTransform.LocalPosition;
        foreach (Tweener tweener in effect.Tweeners) tweener.Transform.LocalScale = Vector3.One;
        KyAudioManager.PlaySe("se_ui_game_over00");
        // Follow does nothing on GameOver, so the ship has to be hidden here.
        StateController.Change(HeroStateController.State.Hidden);
        owner.ChangeState(GameSystemStateController.State.GameOver);
    }

    protected override void CreationStep()
    {
        // Holds the tween at its start and switched off, so that it does not move the ship before
        // Appearance plays it.
        appearanceTweener.Sample(0, finished: false);
        appearanceTweener.Enabled = false;
        CachedTransform = Transform;
    }

    protected override void DestructionStep() => deadEffectTemplate.Clear(callOnBeforeRent: false);

    private void Follow(ChangedGameState change)
    {
        if (change.State == GameSystemStateController.State.Game) StateController.Change(HeroStateController.State.Game);
        else if (change.State == GameSystemStateController.State.AppearanceHero)
            StateController.Change(HeroStateController.State.Appearance);
    }
}
