using Purlpaws.Survey.Models;

namespace Purlpaws.SaveData;

/// <summary>The pet, its home and what it wears.</summary>
public sealed class CharacterData : BaseSaveData<CharacterData>
{
    public int currentlocationLevel;
    public string currentLocationName = "";
    public string? currentCatGUID;
    public string? currentCatViewGUID;
    public DateTime dailyReward;

    /// <summary>The hint that yarn colours can be swapped has done its work.</summary>
    public bool swappedYarn;

    public List<EquippedItemEntry> equippedItems = new();
    public List<EquippedItemEntry> equippedAccessories = new();
    public List<ItemToEquipEntry> itemsToEquip = new();
    public List<KnitTimeEntry> timeKnittingItems = new();
    public List<string> itemsNew = new();
    public List<string> itemsNewBoosters = new();
    public List<string> itemsAlreadySeen = new();
    public int toysNewCount;
    public List<string> promotedGuids = new();
    public List<TimedAbility> timedAbilities = new();
    public SurveyParticipationData surveyParticipationData = new();

    public bool IsItemEquipped(string guid) => equippedItems.Exists(entry => entry.guid == guid);
    public bool IsAccessoryEquipped(string guid) => equippedAccessories.Exists(entry => entry.guid == guid);

    public List<string> GetEquipedItemsForSlot(CharacterSlotType slot)
    {
        var worn = slot == CharacterSlotType.Accessory ? equippedAccessories : equippedItems;
        return worn.Where(entry => entry.slotType == slot).Select(static entry => entry.guid).ToList();
    }

    public void Clear()
    {
        currentlocationLevel = toysNewCount = 0;
        currentLocationName = currentCatGUID = currentCatViewGUID = "";
        dailyReward = default;
        swappedYarn = false;
        equippedItems.Clear();
        equippedAccessories.Clear();
        itemsToEquip.Clear();
        timeKnittingItems.Clear();
        itemsNew.Clear();
        itemsNewBoosters.Clear();
        itemsAlreadySeen.Clear();
        promotedGuids.Clear();
        timedAbilities.Clear();
        surveyParticipationData.Clear();
    }

    /// <summary>A new thing that waits in the wardrobe.</summary>
    public sealed class ItemToEquipEntry
    {
        public string guid = "";
        public string refGuid = "";

        public ItemToEquipEntry() { }

        public ItemToEquipEntry(string guid, string refGuid)
        {
            this.guid = guid;
            this.refGuid = refGuid;
        }
    }

    /// <summary>A garment that takes its time to knit.</summary>
    public sealed class KnitTimeEntry
    {
        public string itemRefGuid = "";
        public DateTime finishKnitTime;

        /// <summary>How much yarn was used, by the GUID of a pattern or the reference GUID of a coil.</summary>
        public Dictionary<string, int> spentCoils = new();

        public bool FirstTimeKnitting;

        /// <summary>
        /// The knitted copy that the new garment replaces. The player gets it back if the knitting is stopped.
        /// </summary>
        public InventoryItemData? replacedCopy;

        /// <summary>The pet wore that copy.</summary>
        public bool replacedWasWorn;

        public KnitTimeEntry() { }

        public KnitTimeEntry(string itemRefGuid, DateTime finishKnitTime, Dictionary<string, int> spentCoils,
            bool firstTimeKnitting)
        {
            this.itemRefGuid = itemRefGuid;
            this.finishKnitTime = finishKnitTime;
            this.spentCoils = spentCoils;
            FirstTimeKnitting = firstTimeKnitting;
        }
    }
}

/// <summary>Something worn, and where; an empty GUID is an empty slot.</summary>
public sealed class EquippedItemEntry
{
    public CharacterSlotType slotType;
    public string guid = "";
    public float xPos;
    public float yPos;

    public EquippedItemEntry() { }

    public EquippedItemEntry(CharacterSlotType slotType, string guid, float xPos = 0, float yPos = 0)
    {
        this.slotType = slotType;
        this.guid = guid;
        this.xPos = xPos;
        this.yPos = yPos;
    }
}

public sealed class SurveyParticipationData
{
    /// <summary>How far the player is with each survey, by the survey's id.</summary>
    public Dictionary<string, SurveyProgress> surveyResponses = new();

    public SurveyProgress? GetSurveyProgress(string surveyId) => surveyResponses.GetValueOrDefault(surveyId);
    public void SetSurveyResponse(SurveyProgress progress) => surveyResponses[progress.surveyId] = progress;
    public void Clear() => surveyResponses.Clear();
}
