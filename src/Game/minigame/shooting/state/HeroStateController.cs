using System.Reactive.Disposables;

namespace minigame.shooting.state
{
    /// <summary>What the ship does: it comes in, is hidden, or plays.</summary>
    public sealed class HeroStateController : StateController<HeroStateController.State>
    {
        public enum State { Appearance, Hidden, Game }

        public HeroStateController(HeroController heroController, ShootingController owner, State initialState)
        {
            states[State.Appearance] = new hero.Appearance(heroController);
            states[State.Hidden] = new hero.Hidden(heroController);
            states[State.Game] = new hero.Game(heroController, owner);
            Change(initialState);
        }
    }
}

namespace minigame.shooting.state.hero
{
    public sealed class Appearance(HeroController heroController) : IState
    {
        public void Enter() => heroController.Appearance();
        public void Exit() { }
    }

    public sealed class Hidden(HeroController heroController) : IState
    {
        public void Enter() => heroController.HiddenImmediate();
        public void Exit() { }
    }

    /// <summary>Steers and fires.</summary>
    public sealed class Game(HeroController heroController, ShootingController owner) : IState
    {
        private readonly CompositeDisposable events = [];

        public void Enter()
        {
            heroController.Resurrection();
            heroController.AppearanceImmediate();
            events.Add(heroController.EveryFrame().Subscribe(_ => Play()));
        }

        public void Exit() => events.Clear();

        private void Play()
        {
            heroController.Move(new Vector3((owner.IsInputRight ? 1 : 0) - (owner.IsInputLeft ? 1 : 0), 0, 0));
            if (heroController.CanFire) heroController.Fire();
            heroController.UpdateCoolTime();
        }
    }
}
