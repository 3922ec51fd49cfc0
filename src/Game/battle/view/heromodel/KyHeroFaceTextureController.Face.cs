/*
 * Holds the state of one face and moves the texture offset of its material to the cell for a face
 * id. Update runs one state per frame by rank: a held face stands still, then comes speaking, then
 * a damage face, then blinking. Whether a damage or blink face shows is read from the current id,
 * not from a flag. Change ends holding and speaking, while Show only draws and records the id.
 */
namespace Vandrix;

public sealed partial class KyHeroFaceTextureController
{
    /// <summary>One face of a model: which cell of the sheet it shows, and why.</summary>
    private sealed class KyTargetFaceInfo : YbDisposable
    {
        private const float UnknownVoiceSeconds = 0.5f;
        private const float HalfCellHeight = 0.0625f;
        private static readonly int EyeMouthOffsetPropID = Shader.PropertyId("_Eye_Mouth_Offset");

        private readonly KyHeroFaceTextureSetting m_setting;
        private readonly Material m_material;
        /// <summary>
        /// The upper end of the draw in EmitDamage, so the ratios need not add up to 1.
        /// </summary>
        private readonly float m_damageFaceTotalRatio;
        private readonly bool m_useHalfResolution, m_useCombinationFace;
        private readonly List<int> m_lipSyncFaceIdList = [];

        /// <summary>Of its own: blinking begins while a battle loads, and must not change the course of a seeded one.</summary>
        private readonly Random m_blinkLots = new(Randoms.Range(0, int.MaxValue));

        /// <summary>What comes back after the temporary texture.</summary>
        private Texture? tempCache;
        /// <summary>
        /// Ids count from 1, so 0 in the once-only default means that none is set.
        /// </summary>
        private int m_defaultFaceId, m_battleDefaultFaceId, m_defaultFaceIdOnce, m_currentFaceId;
        private int m_blinkIndex, m_lipSyncIndex;
        private bool m_isBattleStart, m_isEventFace, m_isLipSync, m_useHighResolution;
        private float m_lipSyncInterval;

        // Seconds that are left.
        private float m_elapsedTimeBlink, m_elapsedTimeDamage, m_elapsedTimeLipSync;

        /// <summary>
        /// Reads the first element of both blink lists, so neither may be empty; BuildFaces checks
        /// this before it creates a face.
        /// </summary>
        public KyTargetFaceInfo(KyHeroFaceTextureSetting setting, Material material, bool isHalfSize, bool isCombined)
        {
            m_setting = setting;
            m_material = material;
            m_useHalfResolution = isHalfSize;
            m_useCombinationFace = isCombined;
            KyHeroFaceTextureBlinkElement first = setting.BlinkElementList[0];
            m_elapsedTimeBlink = DurationOf(first);
            m_currentFaceId = m_defaultFaceId = first.FaceId;
            m_battleDefaultFaceId = setting.BattleBlinkElementList[0].FaceId;
            m_damageFaceTotalRatio = setting.DamageFaceList.Sum(static face => face.Ratio);
        }

        public Material Material => m_material;
        public int CurrentFaceId => m_currentFaceId;
        public bool IsLipSync => m_isLipSync;
        public bool IsBattle { get => m_isBattleStart; set => m_isBattleStart = value; }

        private int DefaultFaceId => m_isBattleStart ? m_battleDefaultFaceId : m_defaultFaceId;
        private KyHeroFaceTextureBlinkElement[] Blinks => m_isBattleStart ? m_setting.BattleBlinkElementList : m_setting.BlinkElementList;

        public void SetDefaults(int normal, int battle)
        {
            m_defaultFaceId = normal;
            m_battleDefaultFaceId = battle;
        }

        public void SetDefault(int faceId)
        {
            if (m_isBattleStart) m_battleDefaultFaceId = faceId;
            else m_defaultFaceId = faceId;
        }

        public void SetDefaultOnce(int faceId) => m_defaultFaceIdOnce = faceId;

        public void Hold(int faceId)
        {
            Change(faceId);
            // Has to come after Change, which clears the flag.
            m_isEventFace = true;
        }

        public void Reset()
        {
            Change(m_defaultFaceIdOnce != 0 ? m_defaultFaceIdOnce : DefaultFaceId);
            m_defaultFaceIdOnce = 0;
        }

        public void EmitDamage()
        {
            m_isEventFace = false;
            // A draw weighted by ratio. With ratios 1 and 3 and a lot of 2.5, the first face
            // leaves 1.5 and is passed over, the second leaves -1.5 and is shown.
            float lot = Randoms.Range(0, m_damageFaceTotalRatio);
            foreach (KyHeroFaceTextureDamage face in m_setting.DamageFaceList)
            {
                lot -= face.Ratio;
                if (lot > 0) continue;
                m_elapsedTimeDamage = face.Duration;
                Change(face.FaceId);
                return;
            }
        }

        /// <summary>
        /// Turns the voice's letters into faces and shares the time equally: 1.2 seconds over 4
        /// faces gives 0.3 each. Letters without a lip setting are left out and take no time; if
        /// none is left, the face stays as it is. A held face is not interrupted.
        /// </summary>
        public void PlayLipSync(KyMasterDataSoundVoiceRecord voice, float seconds)
        {
            if (m_isEventFace) return;
            if (seconds <= 0) seconds = KyAudioManager.GetLength(voice.file);
            if (seconds <= 0) seconds = UnknownVoiceSeconds;
            m_lipSyncFaceIdList.Clear();
            foreach (char letter in voice.facial)
                if (FindLip(letter) is { } lip) m_lipSyncFaceIdList.Add(lip.FaceId);
            if (m_lipSyncFaceIdList.Count == 0) return;

            Show(m_lipSyncFaceIdList[0]);
            m_lipSyncIndex = 0;
            m_isLipSync = true;
            m_elapsedTimeLipSync = m_lipSyncInterval = seconds / m_lipSyncFaceIdList.Count;
        }

        public void UseHighResolution(Texture texture, Texture? mask)
        {
            m_useHighResolution = true;
            m_material.MainTexture = texture;
            m_material.MainTextureScale = new Vector2(2);
            if (mask != null) m_material.SetTexture("_EmissionTex", mask);
            // The remembered texture is replaced too, or ending a temporary one would bring back
            // the old sheet while the offsets are already counted for the new one.
            if (tempCache != null) tempCache = texture;
        }

        public void ShowTemporary(Texture texture)
        {
            // Only the first call remembers the texture; a second one in a row would otherwise
            // remember the temporary texture itself.
            if (tempCache == null) tempCache = m_material.MainTexture;
            m_material.MainTexture = texture;
        }

        public void EndTemporary()
        {
            if (tempCache != null) m_material.MainTexture = tempCache;
        }

        /// <summary>
        /// A face that is in neither the damage nor the blink list, and is not speaking, stays
        /// until something else changes it.
        /// </summary>
        public void Update(float dt)
        {
            if (m_isEventFace) return;
            if (m_isLipSync) AdvanceLipSync(dt);
            else if (ShowsDamage()) AdvanceDamage(dt);
            else if (ShowsBlink()) AdvanceBlink(dt);
        }

        protected override void _onDisposeManaged()
        {
            // Only a material that bears the mark of an instance is destroyed, so that a shared
            // one survives.
            if (m_material != null && m_material.Name.Contains("Instance", StringComparison.Ordinal)) DestroyNow(m_material);
        }

        private KyHeroFaceTextureLipSetting? FindLip(char letter)
        {
            foreach (KyHeroFaceTextureLipSetting lip in m_setting.LipSettingList)
                if (lip.Text.StartsWith(letter)) return lip;
            return null;
        }

        private bool ShowsDamage()
        {
            foreach (KyHeroFaceTextureDamage face in m_setting.DamageFaceList)
                if (face.FaceId == m_currentFaceId) return true;
            return false;
        }

        private bool ShowsBlink()
        {
            foreach (KyHeroFaceTextureBlinkElement element in Blinks)
                if (element.FaceId == m_currentFaceId) return true;
            return false;
        }

        private void AdvanceLipSync(float dt)
        {
            m_elapsedTimeLipSync -= dt;
            if (m_elapsedTimeLipSync > 0) return;
            // Adding the interval instead of setting it carries a late frame's excess into the
            // next face, which keeps the mouth in time with the voice.
            m_elapsedTimeLipSync += m_lipSyncInterval;
            // Uses Show because Change would end the speaking. After the last face, Reset goes
            // back to the default and clears the flag.
            if (++m_lipSyncIndex < m_lipSyncFaceIdList.Count) Show(m_lipSyncFaceIdList[m_lipSyncIndex]);
            else Reset();
        }

        private void AdvanceDamage(float dt)
        {
            m_elapsedTimeDamage -= dt;
            if (m_elapsedTimeDamage <= 0) Change(DefaultFaceId);
        }

        /// <summary>Through the list and back again.</summary>
        private void AdvanceBlink(float dt)
        {
            m_elapsedTimeBlink -= dt;
            if (m_elapsedTimeBlink > 0) return;
            KyHeroFaceTextureBlinkElement[] blinks = Blinks;
            // Three elements give a cycle of 4 and the order 0, 1, 2, 1; the two ends are not
            // shown twice in a row. A single element gives a cycle of 0 and stays at index 0.
            int cycle = 2 * blinks.Length - 2;
            // The index is kept when the battle mode changes, so it may lie beyond the end of a
            // shorter list; the comparison brings it back to 0.
            if (++m_blinkIndex >= cycle) m_blinkIndex = 0;
            KyHeroFaceTextureBlinkElement element = blinks[m_blinkIndex < blinks.Length ? m_blinkIndex : cycle - m_blinkIndex];
            m_elapsedTimeBlink = DurationOf(element);
            Change(element.FaceId);
        }

        private float DurationOf(KyHeroFaceTextureBlinkElement element) =>
            float.Lerp(element.DurationMin, element.DurationMax, m_blinkLots.NextSingle());

        /// <summary>Shows a face in place of a held or speaking one.</summary>
        private void Change(int faceId)
        {
            Show(faceId);
            m_isLipSync = m_isEventFace = false;
        }

        /// <summary>
        /// Leaves the holding and speaking flags alone. If the material is gone, the current id
        /// does not change either.
        /// </summary>
        private void Show(int faceId)
        {
            if (m_material == null) return;
            if (m_useCombinationFace) ShowCombination(faceId);
            else m_material.MainTextureOffset = CellOffset(faceId - 1);
            m_currentFaceId = faceId;
        }

        /// <summary>A sheet has blocks of two columns of four faces; the one for close-ups only columns of four.</summary>
        private Vector2 CellOffset(int cell)
        {
            if (m_useHighResolution) return new Vector2(cell / 4 * 0.5f, -(cell % 4) * 0.25f);
            // The divisions are whole-numbered. Cell 13 lies in the second column of the lower
            // left block: x is 0 + 0.25, y is -(0.125 + 0.5), so the offset is (0.25, -0.625). At
            // half resolution it becomes (0.125, -0.3125).
            var offset = new Vector2(cell / 16 * 0.5f + cell / 4 % 2 * 0.25f, -(cell % 4 * 0.125f + cell / 8 % 2 * 0.5f));
            return m_useHalfResolution ? offset / 2 : offset;
        }

        /// <summary>
        /// Moves eyes and mouth separately by vertical steps: upper face 3 and lower face 2 give
        /// (2, 1) * -0.0625 = (-0.125, -0.0625). An unknown id, or a part below 1, leaves the
        /// picture as it was.
        /// </summary>
        private void ShowCombination(int faceId)
        {
            foreach (KyHeroFaceTextureCombinationFace face in m_setting.CombinationFaceSettingList)
            {
                if (face.FaceId != faceId) continue;
                if (face.UpperFaceId >= 1 && face.LowerFaceId >= 1)
                    m_material.SetVector(EyeMouthOffsetPropID,
                        new Vector4(face.UpperFaceId - 1, face.LowerFaceId - 1, 0, 0) * -HalfCellHeight);
                return;
            }
        }
    }
}
