/*
 * Runs the title screen as a state machine: fade in, wait for a button, list of songs, list of
 * difficulties, fade out. BeforeInitializeObservable fetches the dancers' pictures, init resets
 * the screen, and each Update then runs the branch that m_state selects. The list methods share
 * the two selected indexes and the counts m_musicNum and m_difficultNum, at which the cursors
 * wrap. Decide at last hands the chosen song and difficulty to the outer game and moves it on to
 * the GAME state.
 */
using System.Reactive;
using System.Reactive.Linq;
using minigame.dizeZiver;

namespace Vandrix;

public sealed partial class KyMiniGameDizeZiver
{
    /// <summary>The title, and the lists of songs and difficulties.</summary>
    [TemplateRecord]
    public sealed class TitleTask : Task
    {
        public enum TASK_STATE { FADEIN_WAIT, PRESSKEY_WAIT, MUSIC_SELECT, DIFFICULT_SELECT, FADEOUT_WAIT }

        /// <summary>A song; who dances to it moves while the cursor is on it.</summary>
        [TemplateRecord]
        public sealed class MusicPanelItem
        {
            public TextLabel Name = null!;
            public SceneObject Panel = null!;
            public Image character = null!;
            public string patternImgName = "";

            /// <summary>Seconds a picture.</summary>
            public float interval = 0.25f;
            /// <summary>
            /// Set only by the song list; Update reads it to choose between dancing and going back
            /// to the first picture.
            /// </summary>
            [NotInTemplate] public bool IsPointed;
            /// <summary>
            /// Seconds the present picture has been up. 0 means at rest, which ResetAnim relies on.
            /// </summary>
            private float time;
            private int patternNum;
            private Sprite[] patternImg = [];

            /// <summary>
            /// A package that yields null becomes an empty array, so the length checks below need
            /// no null test and the panel keeps the image it has.
            /// </summary>
            public IObservable<Unit> LoadPatternSprites() =>
                KyMiniGameDizeZiverCharacterBase.LoadPackage(patternImgName).Do(sprites => patternImg = sprites ?? []).AsUnit();

            public void Init() => Show(patternNum);

            public void Update()
            {
                if (IsPointed) UpdateAnim();
                else ResetAnim();
            }

            public void UpdateAnim()
            {
                // With an interval of 0.25 the picture changes once at least 0.25 seconds have
                // been added up; three pictures run 0, 1, 2, 0. The length check also keeps the
                // modulo from dividing by zero.
                if (time >= interval && patternImg.Length > 0)
                {
                    patternNum = (patternNum + 1) % patternImg.Length;
                    Show(patternNum);
                    time = 0;
                }
                // Added after the reset above, so time is above 0 after each call and ResetAnim
                // can tell that the figure has moved.
                time += Time.FixedStep;
            }

            public void ResetAnim()
            {
                // Update comes here in each step for panels without the cursor; those already at
                // rest are left alone.
                if (time == 0) return;
                (time, patternNum) = (0, 0);
                Show(0);
            }

            private void Show(int index)
            {
                // Show(0) is also called when no pictures were loaded, so the index has to be
                // checked here.
                if (index < patternImg.Length) character.Sprite = patternImg[index];
            }
        }

        [TemplateRecord]
        public sealed class DifficultyPanelItem
        {
            public TextLabel Name = null!;
            public SceneObject Panel = null!;

            /// <summary>The difficulty before it has not been cleared.</summary>
            public SceneObject LockImg = null!;
        }

        public SceneObject m_root = null!;
        public Image m_titleLogo = null!;
        public TextLabel m_textPressAnyKey = null!;
        public SceneObject m_goSelectMusic = null!, m_goSelectDifficult = null!;
        public List<MusicPanelItem> m_musicPanelItemList = [];
        public List<DifficultyPanelItem> m_difficultyItemList = [];
        public Image m_imgMusicCursor = null!, m_imgDifficultCursor = null!;

        /// <summary>
        /// Names of the open difficulties of the chosen song, in the song's own order;
        /// m_selectDifficultIndex points into it.
        /// </summary>
        private readonly List<string> m_difficultList = [];
        private TASK_STATE m_state;
        /// <summary>
        /// Each count is the smaller of the panels there are and the entries to show, so an index
        /// below it is good for both lists.
        /// </summary>
        private int m_selectMusicIndex, m_musicNum, m_selectDifficultIndex, m_difficultNum;
        private ScoreDataList m_scoreDataList = new();

        public TASK_STATE State => m_state;

        /// <summary>
        /// Empty while the master data is not valid, so callers can count and index without asking
        /// first.
        /// </summary>
        private static List<KyMasterDataDizeZiverMusicRecord> Songs =>
            KyMasterDataDizeZiverMusic.IsValid ? KyMasterDataDizeZiverMusic.Instance.GetRecordList() : [];

        /// <summary>
        /// The panels load one after another. Their own values are dropped and a single one is sent
        /// at the end, so the stream yields exactly one value even when there are no panels; an
        /// error ends it without one.
        /// </summary>
        public override IObservable<Unit> BeforeInitializeObservable() =>
            m_musicPanelItemList.Select(static panel => panel.LoadPatternSprites())
                .Concat()
                .IgnoreElements()
                .Concat(Observable.Return(Unit.Default));

        public override void init()
        {
            m_root.SetActive(true);
            m_titleLogo.SceneObject.SetActive(true);
            m_textPressAnyKey.SceneObject.SetActive(false);
            m_goSelectMusic.SetActive(false);
            m_goSelectDifficult.SetActive(false);
            FadeInAllBlack();
            m_state = TASK_STATE.FADEIN_WAIT;
            m_selectMusicIndex = m_selectDifficultIndex = 0;
            m_difficultList.Clear();
            // Read again at each entry, so that a chart cleared since the last visit can open the
            // next difficulty.
            m_scoreDataList = KySave.LoadMiniGameDizeZiverScore();
            // Has to follow the reset of the indexes, because it puts the cursor on
            // m_selectMusicIndex.
            ShowSongs();
        }

        public override void Update()
        {
            // A waiting state whose condition does not hold matches no case, so nothing happens in
            // that step. The switch runs once a step, so a button release that leaves one state is
            // not handled again by the next.
            switch (m_state)
            {
                case TASK_STATE.FADEIN_WAIT when IsFadeComplete():
                    m_textPressAnyKey.SceneObject.SetActive(true);
                    m_state = TASK_STATE.PRESSKEY_WAIT;
                    break;
                case TASK_STATE.PRESSKEY_WAIT when IsTrigOffAny:
                    m_textPressAnyKey.SceneObject.SetActive(false);
                    m_titleLogo.SceneObject.SetActive(false);
                    m_goSelectMusic.SetActive(true);
                    m_state = TASK_STATE.MUSIC_SELECT;
                    break;
                case TASK_STATE.MUSIC_SELECT: SelectMusic(); break;
                case TASK_STATE.DIFFICULT_SELECT: SelectDifficulty(); break;
                case TASK_STATE.FADEOUT_WAIT when IsFadeComplete(): Decide(); break;
            }
        }

        public override void end()
        {
            m_root.SetActive(false);
            m_difficultList.Clear();
        }

        /// <summary>0, the id of no text, for a name that has none.</summary>
        public int findDifficultText(string aDifficultName) =>
            parent.m_difficultNameMap.Find(item => item.id == aDifficultName)?.txtKey.GetHashCodeCompatible() ?? 0;

        private static void PutCursor(Image cursor, TextLabel name)
        {
            cursor.SceneObject.SetActive(true);
            // Only the height is taken from the label; the cursor stays in its own column.
            cursor.Transform.Position = cursor.Transform.Position with { Y = name.Transform.Position.Y };
        }

        private void ShowSongs()
        {
            List<KyMasterDataDizeZiverMusicRecord> songs = Songs;
            // With five panels and three songs this is 3: panels 0 to 2 are filled, 3 and 4 are
            // hidden.
            m_musicNum = Math.Min(m_musicPanelItemList.Count, songs.Count);
            m_imgMusicCursor.SceneObject.SetActive(false);
            for (int i = 0; i < m_musicPanelItemList.Count; i++)
            {
                MusicPanelItem panel = m_musicPanelItemList[i];
                panel.Panel.SetActive(i < m_musicNum);
                if (i >= m_musicNum) continue;
                panel.Init();
                panel.Name.Text = GetText(songs[i].name_key);
                panel.IsPointed = false;
            }
            // Without songs the cursor stays hidden, since PointAtSong needs a panel to index.
            if (m_musicNum > 0) PointAtSong(m_selectMusicIndex);
        }

        private void PointAtSong(int index)
        {
            // The old panel is released before the index changes. This order also works when the
            // index is the current one: the flag is cleared and then set again.
            m_musicPanelItemList[m_selectMusicIndex].IsPointed = false;
            m_selectMusicIndex = index;
            m_musicPanelItemList[index].IsPointed = true;
            PutCursor(m_imgMusicCursor, m_musicPanelItemList[index].Name);
        }

        private void SelectMusic()
        {
            // Wraps after the last song: with three songs, 2 is followed by 0. As this comes
            // before the test for A, releasing both buttons in one step picks the song the cursor
            // has just moved to.
            if (IsTrigOffSelect && m_musicNum > 0) PointAtSong((m_selectMusicIndex + 1) % m_musicNum);
            if ((IsTrigOffA || IsTrigOffStart) && m_musicNum > 0)
            {
                m_goSelectMusic.SetActive(false);
                m_goSelectDifficult.SetActive(true);
                m_state = TASK_STATE.DIFFICULT_SELECT;
                ShowDifficulties(Songs[m_selectMusicIndex]);
            }
            foreach (MusicPanelItem panel in m_musicPanelItemList) panel.Update();
        }

        /// <summary>Each difficulty opens when the one before it has been cleared.</summary>
        private void ShowDifficulties(KyMasterDataDizeZiverMusicRecord song)
        {
            m_difficultList.Clear();
            // The name is added before the check, so the first difficulty is open in any case and
            // the first one not yet cleared is still offered. For "A,B,C" with only A cleared, the
            // list becomes A, B.
            foreach (string name in song.difficult.Split(','))
            {
                m_difficultList.Add(name);
                if (!m_scoreDataList.CleardChart(song.id, name)) break;
            }
            m_difficultNum = Math.Min(m_difficultyItemList.Count, m_difficultList.Count);
            m_imgDifficultCursor.SceneObject.SetActive(false);
            for (int i = 0; i < m_difficultyItemList.Count; i++)
            {
                DifficultyPanelItem panel = m_difficultyItemList[i];
                panel.LockImg.SetActive(i >= m_difficultNum);
                panel.Name.SceneObject.SetActive(i < m_difficultNum);
                if (i >= m_difficultNum) continue;
                panel.Panel.SetActive(true);
                panel.Name.Text = GetText(findDifficultText(m_difficultList[i]));
                if (i == m_selectDifficultIndex) PutCursor(m_imgDifficultCursor, panel.Name);
            }
        }

        private void SelectDifficulty()
        {
            if (IsTrigOffSelect && m_difficultNum > 0)
            {
                m_selectDifficultIndex = (m_selectDifficultIndex + 1) % m_difficultNum;
                PutCursor(m_imgDifficultCursor, m_difficultyItemList[m_selectDifficultIndex].Name);
            }
            if (IsTrigOffA || IsTrigOffStart)
            {
                FadeOutAllBlack();
                // The choice stays as it is during the fade, because this state reads no buttons;
                // Decide uses it when the screen is black.
                m_state = TASK_STATE.FADEOUT_WAIT;
            }
            else if (IsTrigOffB) GoBackToSongs();
        }

        private void GoBackToSongs()
        {
            m_state = TASK_STATE.MUSIC_SELECT;
            m_goSelectMusic.SetActive(true);
            m_goSelectDifficult.SetActive(false);
            // The next song may have fewer open difficulties, so an index of 2 kept from this one
            // could lie past the end of its list.
            m_selectDifficultIndex = 0;
            PutCursor(m_imgDifficultCursor, m_difficultyItemList[0].Name);
            // In range, because this list is reached only by choosing a song, which needs
            // m_musicNum above 0.
            PointAtSong(0);
            // If the first song was the one chosen, it stays pointed at and would dance on from
            // its old picture; this starts it afresh.
            foreach (MusicPanelItem panel in m_musicPanelItemList) panel.ResetAnim();
        }

        private void Decide()
        {
            if (m_musicNum > 0) SelectMusicId = Songs[m_selectMusicIndex].id;
            // Read before the state changes, because end clears the list. With no entry to choose,
            // the earlier selection stands.
            if (m_difficultNum > 0) SelectDifficult = m_difficultList[m_selectDifficultIndex];
            ChangeState(STATE.GAME);
        }
    }
}
