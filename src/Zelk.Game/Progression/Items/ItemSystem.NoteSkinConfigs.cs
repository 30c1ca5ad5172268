/*
 * Puts a player's note shapes together from up to six equipped skins, that of the main slot and
 * those of five named ones. GetSelected answers each note from one object per profile, which
 * AssignMeshes refills once a frame by asking GetMeshes slot by slot. Whether the named slots
 * follow the main one is a flag per profile, first worked out from the stored ids and then changed
 * through SetSeparateNoteSkins.
 */
namespace Zelk.Progression;

public sealed partial class ItemSystem
{
    /// <summary>Each kind of note can come from another skin.</summary>
    public sealed class NoteSkinConfigs() : Configs<NoteSkinConfig>(nameof(PlayerProfileStore.EquippedNoteSkin))
    {
        /// <summary>
        /// These names end up in the keys of the stored values and are repeated as literals below,
        /// so a renamed slot would lose what players have chosen.
        /// </summary>
        private static readonly string[] Slots = ["TapA", "NoteB", "TapB", "Spin", "Beat"];

        private readonly NoteSkinConfig.CurrentSelectedMeshes?[] _selected =
            new NoteSkinConfig.CurrentSelectedMeshes?[PlayerProfileStore.ProfileCount];
        private readonly int[] _selectedInFrame = new int[PlayerProfileStore.ProfileCount];

        /// <summary>Not kept. Until it is asked for, it is told from what is equipped.</summary>
        private readonly bool?[] _areSeparate = new bool?[PlayerProfileStore.ProfileCount];

        public override IReadOnlyList<string> AvailableSlots => Slots;

        public override bool EquipAllSlotsWithMainSlot(int profile) => !HasSeparateNoteSkins(profile);

        public bool HasSeparateNoteSkins(int profile)
        {
            // As uint, -1 becomes 4294967295, so one comparison turns away negative and too large
            // profiles alike.
            if ((uint)profile >= (uint)_areSeparate.Length) return false;
            return _areSeparate[profile] ??= HasOwnChoices(profile);
        }

        /// <summary>Some kind of note looks different from the main one.</summary>
        public bool HasOwnChoices(int profile)
        {
            var main = GetValueForSlot(profile, "")?.Value;
            var isAnyOther = false;
            // An empty slot follows the main one and does not count. With main "a", TapA "a" and
            // NoteB empty the answer is false; Spin "b" makes it true.
            foreach (var slot in Slots)
                isAnyOther |= GetValueForSlot(profile, slot)?.Value is { Length: > 0 } own && own != main;
            return isAnyOther;
        }

        public void SetSeparateNoteSkins(int profile, bool value)
        {
            if (HasSeparateNoteSkins(profile) == value) return;
            // The flag is set before Equip raises OnItemEquipped, so listeners that ask already
            // get the new answer.
            _areSeparate[profile] = value;
            if (value) return;
            var main = GetValueForSlot(profile, "")?.Value;
            foreach (var slot in Slots) Equip(profile, main, slot);
        }

        /// <summary>The colour in which a slot's notes are best shown.</summary>
        public static NoteColorType GetColorTypeForSlotName(string? slotName) => slotName switch
        {
            "NoteB" or "TapB" => NoteColorType.NoteB,
            "Spin" => NoteColorType.SpinLeft,
            "Beat" => NoteColorType.Beat,
            _ => NoteColorType.NoteA,
        };

        /// <summary>
        /// A skin that is equipped but has no meshes falls back to those of the default.
        /// </summary>
        public NoteSkinConfig.NoteSkinMeshes? GetMeshes(string slot, int profile) =>
            GetEquippedItemForSlot(profile, slot)?.Meshes ?? Default?.Meshes;

        /// <summary>The shapes of a player's notes in this frame; none until the first skin has loaded.</summary>
        public NoteSkinConfig.CurrentSelectedMeshes? GetSelected(int profile)
        {
            // Each note asks.
            if (!Utils.UpdateValue(ref _selectedInFrame[profile], Clock.Frame)) return _selected[profile];
            // The frame is already noted, so without main meshes the other notes of this frame get
            // null without another search.
            if (GetMeshes("", profile) is null) return _selected[profile] = null;
            AssignMeshes(profile, _selected[profile] ??= new NoteSkinConfig.CurrentSelectedMeshes());
            return _selected[profile];
        }

        public void AssignMeshes(int profile, NoteSkinConfig.CurrentSelectedMeshes meshes)
        {
            var (beat, spin) = (GetMeshes("Beat", profile), GetMeshes("Spin", profile));
            (meshes.beat, meshes.beatRelease, meshes.beatHoldSegment) =
                (beat?.beat ?? default, beat?.beatRelease ?? default, beat?.beatHoldSegment ?? default);
            (meshes.spinLeft, meshes.spinRight) = (spin?.spinLeft ?? default, spin?.spinRight ?? default);
            // Each colour mixes two slots: with skin A in the main slot and B in TapA, match comes
            // from A, tap and holdRelease from B.
            meshes.noteA = Combine(GetMeshes("", profile), GetMeshes("TapA", profile));
            meshes.noteB = Combine(GetMeshes("NoteB", profile), GetMeshes("TapB", profile));
        }

        private static NoteSkinConfig.CurrentSelectedMeshes.Colored Combine(
            NoteSkinConfig.NoteSkinMeshes? match, NoteSkinConfig.NoteSkinMeshes? tap) => new()
            {
                match = match?.match ?? default,
                tap = tap?.tap ?? default,
                holdRelease = tap?.holdRelease ?? default,
            };
    }
}
