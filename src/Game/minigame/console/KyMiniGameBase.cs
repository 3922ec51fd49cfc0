using System.Reactive;
using System.Reactive.Linq;
using minigame;

namespace Vandrix;

/// <summary>A game of the console. The body drives it through these hooks while the console is shown.</summary>
public abstract class KyMiniGameBase : Component
{
    [NotInTemplate] public KyMiniGameBody m_body = null!;

    // Now and not before.
    public bool IsTrigOnA => m_body.IsKeyOnTrig(BTN_FLG.A);
    public bool IsTrigOnB => m_body.IsKeyOnTrig(BTN_FLG.B);
    public bool IsTrigOnStart => m_body.IsKeyOnTrig(BTN_FLG.START);
    public bool IsTrigOnSelect => m_body.IsKeyOnTrig(BTN_FLG.SELECT);
    public bool IsTrigOnAny => IsTrigOnA || IsTrigOnStart || IsTrigOnSelect || IsTrigOnB;

    // Before and not now.
    public bool IsTrigOffA => m_body.IsKeyOffTrig(BTN_FLG.A);
    public bool IsTrigOffB => m_body.IsKeyOffTrig(BTN_FLG.B);
    public bool IsTrigOffStart => m_body.IsKeyOffTrig(BTN_FLG.START);
    public bool IsTrigOffSelect => m_body.IsKeyOffTrig(BTN_FLG.SELECT);
    public bool IsTrigOffAny => IsTrigOffA || IsTrigOffStart || IsTrigOffSelect || IsTrigOffB;

    // One of the two.
    public bool IsTrigA => m_body.IsKeyTrig(BTN_FLG.A);
    public bool IsTrigB => m_body.IsKeyTrig(BTN_FLG.B);
    public bool IsTrigStart => m_body.IsKeyTrig(BTN_FLG.START);
    public bool IsTrigSelect => m_body.IsKeyTrig(BTN_FLG.SELECT);

    public bool IsPressA => m_body.IsKeyPress(BTN_FLG.A);
    public bool IsPressB => m_body.IsKeyPress(BTN_FLG.B);
    public bool IsPressStart => m_body.IsKeyPress(BTN_FLG.START);
    public bool IsPressSelect => m_body.IsKeyPress(BTN_FLG.SELECT);

    public void SetBody(KyMiniGameBody body) => m_body = body;

    /// <summary>A copy bears its template's name.</summary>
    public bool IsMatchName(string name) => SceneObject.Name.Contains(name, StringComparison.Ordinal);

    /// <summary>Once a frame, in unscaled seconds.</summary>
    public virtual void onUpdate(float dt) { }

    /// <summary>The console is shown again with this game in it; not after the game was loaded.</summary>
    public virtual void onEnable() { }

    /// <summary>The console is hidden.</summary>
    public virtual void onDisable() { }
    public virtual void onFixedUpdate(float dt) { }

    /// <summary>Called by nobody.</summary>
    public virtual void onPause(bool isPause) { }

    /// <summary>What has to be there before the game is shown: it waits for the stream's end.</summary>
    public virtual IObservable<Unit> BeforeDisPlay() => Observable.Return(Unit.Default);
}
