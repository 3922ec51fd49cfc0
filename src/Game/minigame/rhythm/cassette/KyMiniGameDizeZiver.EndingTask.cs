/*
 * Plays the scene after a song as a list of commands chosen by chart and result, then shows an end
 * card and returns to the title. Update drives the states: Setup loads and runs the commands
 * before the start under black, FadeIn uncovers the scene, Update runs the rest, EndCard shows the
 * card and End waits for the last fade. Run keeps its place in m_masterDataIndex and calls
 * ExecCommand, whose false means that the same command is asked again in the next step.
 */
using System.Reactive;
using static Vandrix.MASTER_DIZEZIVER_ID;

namespace Vandrix;

public sealed partial class KyMiniGameDizeZiver
{
    /// <summary>The scene after a song, and the card that closes it.</summary>
    [TemplateRecord]
    public sealed class EndingTask : Task
    {
        public enum State { Setup, FadeIn, Update, EndCard, End }

        private const int NoMessage = -1;

        public SceneObject m_root = null!;
        public Image m_imageBg = null!;
        public KyMiniGameLoveVandrixFade m_heroFade = null!, m_bgFade = null!;
        public KyMiniGameLoveVandrixMessageWindow m_MessageWindow = null!;
        public KyMiniGameLoveVandrixHero m_heroL = null!, m_heroR = null!, m_heroC = null!;

        /// <summary>Stands for the difficulty when the song did not go well.</summary>
        public string m_failedMasterPostfix = "FAILED";
        public SceneObject m_endCardRoot = null!;
        public KyMiniGameDizeZiverEndingCharacters m_endingCharacters = null!;

        private State m_state;
        /// <summary>
        /// m_messageWaitIndex is the command whose message is in the window. NoMessage matches no
        /// index, so a message met for the first time is set up before it is waited for.
        /// </summary>
        private int m_masterDataIndex, m_messageWaitIndex = NoMessage;
        /// <summary>
        /// Set once the commands have reached the start; SetUp then stops running them and fades
        /// in.
        /// </summary>
        private bool m_isWaitStart;

        public State Current => m_state;

        public override IObservable<Unit> BeforeInitializeObservable() => m_endingCharacters.LoadCharacterImages();

        public override void init()
        {
            m_root.SetActive(true);
            m_endCardRoot.SetActive(false);
            m_messageWaitIndex = NoMessage;
            m_isWaitStart = false;
            m_masterDataIndex = 0;
            m_heroFade.SetIn();
            m_bgFade.SetIn();
            // The end card of an earlier scene has hidden the window and the figures.
            ShowActors(true);
            if (KyMasterDataDizeZiverMusic.Instance.GetbyId(SelectMusicId) is not { } song)
            {
                // Without a song there is no scene to request, so Update goes to the title as soon
                // as the fade is complete.
                m_state = State.End;
                return;
            }
            KyMasterDataDizeZiverEnding.RequestLoad(song.chart_name, GameClear ? SelectDifficult : m_failedMasterPostfix);
            m_state = State.Setup;
        }

        public override void Update()
        {
            switch (m_state)
            {
                case State.Setup: SetUp(); break;
                case State.FadeIn when IsFadeComplete(): m_state = State.Update; break;
                // Run does its work inside this guard: the commands advance in each step of this
                // state, and the card follows only when none are left.
                case State.Update when Run(): ShowEndCard(); break;
                case State.EndCard when IsFadeComplete(): StayOnEndCard(); break;
                case State.End when IsFadeComplete(): ChangeState(STATE.TITLE); break;
            }
        }

        public override void end()
        {
            m_root.SetActive(false);
            m_imageBg.Sprite = null;
            m_MessageWindow.ResetGame();
            m_heroL.ResetGame();
            m_heroR.ResetGame();
            m_heroC.ResetGame();
            KyMasterDataDizeZiverEnding.Instance.Clear();
        }

        /// <returns>whether the next command follows at once</returns>
        public bool ExecCommand(int aIndex)
        {
            switch (KyMasterDataDizeZiverEnding.GetByIndex(aIndex))
            {
                case KyMasterDataLoveVandrixMessageRecord message: return Say(aIndex, message);
                case KyMasterDataLoveVandrixSetHeroRecord picture:
                    KyMiniGameLoveVandrixHero? figure = GetTargetHero(picture.target);
                    if (figure != null)
                        figure!.ChangeImage(MINIGAME_DIZEZIVER_PATH + DIZEZIVER_HERO_PATH, picture.sprName, picture.outAnimName, picture.inAnimName);
                    return true;
                case KyMasterDataLoveVandrixPlayHeroRecord movement:
                    KyMiniGameLoveVandrixHero? mover = GetTargetHero(movement.target);
                    if (mover != null) mover!.PlayAnimation(MINIGAME_DIZEZIVER_PATH, movement.animName);
                    return true;
                case KyMasterDataLoveVandrixSetBGRecord place:
                    // The command counts as done at once, so the scene does not wait for the
                    // picture. If none comes, the old one stays.
                    YbAssetBundleLoaderEx.LoadAssetAsObservable<Sprite>(MINIGAME_DIZEZIVER_PATH + place.sprName, useMemoryCache: true).Subscribe(sprite =>
                    {
                        if (sprite != null) m_imageBg.Sprite = sprite;
                    }).BindTo(parent);
                    return true;
                case KyMasterDataLoveVandrixFadeRecord fade:
                    // A rate of zero or less stands for the usual time.
                    ExecFade(fade.type, fade.speedRate > 0 ? fade.speedRate : 1);
                    return true;
                case KyMasterDataLoveVandrixWaitRecord wait: return ExecWait(wait.type);
                default: return true;
            }
        }

        /// <param name="aRate">of the usual time</param>
        public void ExecFade(int aType, float aRate)
        {
            // The rate multiplies the time, so 2 makes a fade twice as long, not twice as fast.
            float seconds = parent.m_defaultFadeTime * aRate;
            if (aType == (int)FADE_TYPE_HALFBLACKOUT_HERO) m_heroFade.FadeOut(Color.Black, seconds, 0.7f);
            // The sums below need the fade types to be numbered without gaps, from 1 for the first
            // to 12 for the last. Other types end here.
            if (aType is < (int)FADE_TYPE_BLACKOUT_ALL or > (int)FADE_TYPE_WHITEIN_BG) return;
            // Six in black, then the same in white: out and in over everything, over the figures, over the place.
            int kind = aType - 1;
            Color colour = kind < 6 ? Color.Black : Color.White;
            // Type 10, for example, gives kind 9: not below 6, so white; 9 % 6 / 2 is 1, so the
            // figures; and odd, so a fade in.
            KyMiniGameLoveVandrixFade layer = (kind % 6 / 2) switch { 0 => parent.m_allFade, 1 => m_heroFade, _ => m_bgFade };
            if (kind % 2 == 0) layer.FadeOut(colour, seconds, 1);
            else layer.FadeIn(colour, seconds);
        }

        public bool ExecWait(int aType)
        {
            if (aType == (int)WAIT_TYPE_START)
            {
                m_isWaitStart = true;
                // False stops Run with the index still on this command; SetUp steps past it later.
                return false;
            }
            // A wait for fades lasts until all three layers are complete, and types not named here
            // do not wait.
            return aType != (int)WAIT_TYPE_FADE || (IsFadeComplete() && m_heroFade.IsComplete() && m_bgFade.IsComplete());
        }

        /// <summary>
        /// An unknown target gives null, and the commands for pictures and movements then do
        /// nothing.
        /// </summary>
        public KyMiniGameLoveVandrixHero? GetTargetHero(int aTarget) => (MASTER_DIZEZIVER_ID)aTarget switch
        {
            TARGET_LEFT => m_heroL,
            TARGET_RIGHT => m_heroR,
            TARGET_CENTER => m_heroC,
            _ => null,
        };

        /// <summary>What stands before the start is done behind the black plate.</summary>
        private void SetUp()
        {
            if (KyMasterDataDizeZiverEnding.Instance.HasFailed())
            {
                // A scene that failed to load is left out, and the player still gets the end card.
                ShowEndCard();
                return;
            }
            if (!KyMasterDataDizeZiverEnding.Instance.IsReady() || !KyMasterDataText.IsTextReady(TEXT_GROUP_INDEX.LIVE_ARENA)) return;
            // The step that reaches the start returns here, because Run gives false. In the next
            // step m_isWaitStart keeps Run from being called, and the fade in begins.
            if (!m_isWaitStart && !Run()) return;
            // A scene without a start begins where its commands end.
            if (m_isWaitStart) m_masterDataIndex++;
            FadeInAllBlack();
            m_state = State.FadeIn;
        }

        /// <summary>Goes on from command to command, up to one that takes time.</summary>
        /// <returns>whether the scene is over</returns>
        private bool Run()
        {
            // The index moves on only after a command returns true, so several quick commands can
            // run in one step, and a waiting one is found again in the next.
            for (; m_masterDataIndex < KyMasterDataDizeZiverEnding.Count; m_masterDataIndex++)
                if (!ExecCommand(m_masterDataIndex)) return false;
            return true;
        }

        /// <summary>
        /// Asked again in each step while its message lasts: the first call fills the window, later
        /// ones wait for the text to finish and then for a button to be let go.
        /// </summary>
        private bool Say(int index, KyMasterDataLoveVandrixMessageRecord message)
        {
            if (m_messageWaitIndex != index)
            {
                m_MessageWindow.SetName(GetText(message.nameId));
                m_MessageWindow.SetMessage(GetText(message.textId), message.speedRate > 0 ? message.speedRate : 1);
                m_messageWaitIndex = index;
                // Relies on the targets being numbered in a row from left to centre, each with a
                // figure. A message with another target leaves nobody talking.
                for (int target = (int)TARGET_LEFT; target <= (int)TARGET_CENTER; target++)
                {
                    if (target == message.target) GetTargetHero(target)!.SetTalk();
                    else GetTargetHero(target)!.SetUnTalk();
                }
                return false;
            }
            if (m_MessageWindow.IsPlayMessage) return false;
            m_MessageWindow.ShowHeartOnly();
            if (!IsTrigOffAny) return false;
            m_MessageWindow.HideHeartBar();
            return true;
        }

        /// <summary>
        /// Only starts the fade to black; the card itself appears in StayOnEndCard, once the screen
        /// is covered.
        /// </summary>
        private void ShowEndCard()
        {
            FadeOutAllBlack();
            m_state = State.EndCard;
        }

        private void StayOnEndCard()
        {
            // The first call comes under full black and swaps the figures for the card unseen.
            // Later calls wait for button A, which does not count while the fade in is still
            // running, as Update checks the fade first.
            if (!m_endCardRoot.ActiveSelf)
            {
                m_endCardRoot.SetActive(true);
                ShowActors(false);
                FadeInAllBlack();
            }
            else if (IsTrigOffA)
            {
                FadeOutAllBlack();
                m_state = State.End;
            }
        }

        private void ShowActors(bool areShown)
        {
            m_MessageWindow.SceneObject.SetActive(areShown);
            m_heroL.SceneObject.SetActive(areShown);
            m_heroR.SceneObject.SetActive(areShown);
            m_heroC.SceneObject.SetActive(areShown);
        }
    }
}
