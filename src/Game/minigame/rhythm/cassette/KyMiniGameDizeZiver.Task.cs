/*
 * Gives the game's states a common shape: hooks that a state overrides as it needs, and short ways
 * to the buttons, choices and fades of the game that owns it. Tasks do not call one another; they
 * leave the song, the difficulty and the result on the parent and ask for the next state with
 * ChangeState.
 */
using System.Reactive;
using System.Reactive.Linq;

namespace Vandrix;

public sealed partial class KyMiniGameDizeZiver
{
    /// <summary>The console's buttons, for those who do not know the console.</summary>
    public interface IButtonController
    {
        bool IsPressA { get; }
        bool IsTrigA { get; }
        bool IsTrigOnA { get; }
        bool IsTrigOffA { get; }
        bool IsPressB { get; }
        bool IsTrigB { get; }
        bool IsTrigOnB { get; }
        bool IsTrigOffB { get; }
        bool IsPressStart { get; }
        bool IsTrigStart { get; }
        bool IsTrigOnStart { get; }
        bool IsTrigOffStart { get; }
        bool IsPressSelect { get; }
        bool IsTrigSelect { get; }
        bool IsTrigOnSelect { get; }
        bool IsTrigOffSelect { get; }
        bool IsTrigOnAny { get; }
        bool IsTrigOffAny { get; }
    }

    /// <summary>What the game does in one of its states.</summary>
    [TemplateRecord]
    public abstract class Task : IButtonController
    {
        /// <summary><see cref="init"/> has run and <see cref="end"/> has not.</summary>
        [NotInTemplate] public bool m_isInit;
        /// <summary>
        /// Has to be set before the buttons, choices or fades are used, as they all go through it.
        /// </summary>
        [NotInTemplate] public KyMiniGameDizeZiver parent = null!;

        /// <summary>
        /// The buttons are read from the parent at each call and not kept here. Being virtual, they
        /// let a task change what it sees of a button without touching the others.
        /// </summary>
        public virtual bool IsPressA => parent.IsPressA;
        public virtual bool IsTrigA => parent.IsTrigA;
        public virtual bool IsTrigOnA => parent.IsTrigOnA;
        public virtual bool IsTrigOffA => parent.IsTrigOffA;
        public virtual bool IsPressB => parent.IsPressB;
        public virtual bool IsTrigB => parent.IsTrigB;
        public virtual bool IsTrigOnB => parent.IsTrigOnB;
        public virtual bool IsTrigOffB => parent.IsTrigOffB;
        public virtual bool IsPressStart => parent.IsPressStart;
        public virtual bool IsTrigStart => parent.IsTrigStart;
        public virtual bool IsTrigOnStart => parent.IsTrigOnStart;
        public virtual bool IsTrigOffStart => parent.IsTrigOffStart;
        public virtual bool IsPressSelect => parent.IsPressSelect;
        public virtual bool IsTrigSelect => parent.IsTrigSelect;
        public virtual bool IsTrigOnSelect => parent.IsTrigOnSelect;
        public virtual bool IsTrigOffSelect => parent.IsTrigOffSelect;
        public virtual bool IsTrigOnAny => parent.IsTrigOnAny;
        public virtual bool IsTrigOffAny => parent.IsTrigOffAny;

        /// <summary>
        /// Kept on the parent so that the values outlast the task that sets them: GameTask stores
        /// GameClear at its end, and EndingTask picks its scene by it.
        /// </summary>
        protected int SelectMusicId { get => parent.m_selectMusicId; set => parent.m_selectMusicId = value; }
        protected string SelectDifficult { get => parent.m_selectDifficult; set => parent.m_selectDifficult = value; }
        protected bool GameClear { get => parent.m_gameClear; set => parent.m_gameClear = value; }

        /// <summary>What has to be loaded before the game is shown.</summary>
        public virtual IObservable<Unit> BeforeInitializeObservable() => Observable.Return(Unit.Default);
        /// <summary>
        /// A state can be entered more than once, so a task has to put back here whatever its last
        /// run has changed.
        /// </summary>
        public virtual void init() { }

        /// <summary>Once a fixed step while the state lasts.</summary>
        public virtual void Update() { }
        public virtual void end() { }
        public virtual void OnEnable() { }
        /// <summary>
        /// GameTask uses this to stop its music and store the score, and ends the song in OnEnable.
        /// </summary>
        public virtual void OnDisable() { }
        public virtual void OnDestroy() { }

        /// <summary>
        /// In uncovers the screen and out covers it, here with full black. Without a time, the
        /// parent's default is used.
        /// </summary>
        protected void FadeInAllBlack() => FadeInAllBlack(parent.m_defaultFadeTime);
        protected void FadeInAllBlack(float aTime) => parent.m_allFade.FadeIn(Color.Black, aTime);
        protected void FadeOutAllBlack() => FadeOutAllBlack(parent.m_defaultFadeTime);
        protected void FadeOutAllBlack(float aTime) => parent.m_allFade.FadeOut(Color.Black, aTime, 1);
        protected void SetFadeAllBlack() => parent.m_allFade.SetOutBlack();
        /// <summary>
        /// Asks only the layer over everything; a task with layers of its own, such as EndingTask,
        /// has to ask those itself.
        /// </summary>
        protected bool IsFadeComplete() => parent.m_allFade.IsComplete();
        /// <summary>
        /// The caller's remaining lines still run after this, so the tasks make it their last act
        /// in a step.
        /// </summary>
        protected void ChangeState(STATE state) => parent.m_state.Value = state;

        /// <summary>
        /// Texts come from one group, which has to be loaded first; EndingTask waits for it before
        /// it runs a command.
        /// </summary>
        protected static string GetText(int textId) => KyMasterDataText.GetText(TEXT_GROUP_INDEX.LIVE_ARENA, textId);
    }
}
