namespace Purlpaws;

/// <summary>Quests that older profiles need help with.</summary>
public static class ProfileConstants
{
    /// <summary>The quests of the first hour, in their order.</summary>
    public static readonly IReadOnlyList<string> FtueGuids =
    [
        "a68c0f5b-07ec-4d1f-bfd1-40b9a06bb4df",
        "12da8ec2-9639-4de5-8860-edd5c2ba4d1d",
        "d0223bc9-5ef1-49fb-9cdd-e0bd72d790f2",
        "c61d15db-24b0-495d-b844-57d61b1082be",
        "33c19299-3297-4d70-9301-a416e050bb86",
        "ca523432-9291-40ec-9d6a-00c9a8b9287e",
        "d1b61f33-54e5-4722-838f-fc55e4b6fc13",
        "464e0244-8af3-49fa-92b7-aa491dd1cde7",
        "0cf4bbbb-c074-4256-a6ee-796309082f11",
        "5adf9d69-403c-4f39-8e0a-0e22f06567eb",
        "356307f0-38c7-4bf4-8aee-b35744b9510f",
        "7d1a569b-97e6-455e-afcd-6a01b39da30f",
        "096250e3-7030-4b7e-aa4f-08cd08334186",
        "eb437f4b-e962-431b-b661-3ec4177f5136",
        "3dff0f2e-9880-4ddc-8279-6ef16a985466",
        "d79f21f1-c6b7-44f9-ad0e-b07d8fac94c4",
        "7803290c-a38d-4696-9de6-19e7aaf35089",
        "8e00fb49-8799-4322-a934-89a72700143b",
        "0c058b39-edee-4744-be01-455d71afb94b",
        "6b3772cb-fb8b-4392-9c65-494122076f5b",
        "4e330a13-28d3-4219-a2aa-89c6b65b0836",
        "d2a3e2bb-f734-4c1a-bb83-83a624ecb316",
        "34afb80f-2058-4b6f-83e5-01715c23a396",
        "0ad4f857-dd37-4bfd-8ed5-0ebd5d7e82d6",
        "3f731688-2ce9-464d-82d7-7a3f921cc982",
        "bc093c0d-4ab9-47b8-8b7a-d6196ca239e2",
        "80a45d60-eeff-4e98-b4b4-3b36e68ca934",
        "39b97162-c3ff-42d9-bbcb-93643703b417",
        "120725c8-937f-413c-be6a-c1fd79cfa021",
        "cdb6c5a1-5ce4-4795-ad35-3dfe9e524b14",
    ];

    /// <summary>
    /// Quests whose number of success conditions has changed. In an older save, all of them go on from the first one's
    /// progress.
    /// </summary>
    public static readonly IReadOnlySet<string> ConflictFtueQuests = new HashSet<string>
    {
        "736bf441-185b-4809-b6dc-36439c80e7c0",
        "7a57cd91-c083-4fe4-850e-80fc2159e7d6",
        "f1f2712d-a099-4003-817b-65483848e8a8",
        "79f44a6c-4c6a-4782-adcf-da4b4f4fe268",
        "4fc6d179-6a75-4080-b385-a496b42378e8",
        "4a0f821a-930c-4f02-a6a0-7de70675e3be",
        "e22b180c-46cb-41ce-9a5b-7566411ab8dc",
        "9731d425-9aca-4549-944b-7d2bef21d410",
        "1b103e05-53a9-4dc8-973a-7bcfea1221af",
        "cef81432-6f6d-49dd-ae7b-a472bf76eb35",
        "3e21ee0c-3a27-4dca-8660-c94e9f3d13b8",
        "40e62931-0b91-40a8-b46c-a9e19ed27b76",
        "0db5ec5b-fcde-4af0-a64d-2715748f8c4e",
        "e8f10011-eb5c-4ef2-b381-59ff37d58111",
        "7092531e-2a20-46ab-89e6-8f56cbd6cf95",
        "12a2f244-eb5e-4a82-b739-638bf87d75b6",
        "3de3122d-21ae-4836-8d18-be90883f2867",
        "c6d0cc40-e5a8-4c6c-b9da-8dc7083e894b",
        "835869f0-7ed5-4347-a3ad-28934e300ab8",
        "8f1e9708-f847-4bdc-b8d8-63937b42bb2a",
        "9e1569e7-6614-4613-8cc7-4d6568925655",
        "84d42232-c900-472d-8527-e797009d0413",
        "38e55a6e-9feb-41aa-8ba9-d57069fa55d8",
        "9b233d2d-21c3-4908-a0de-9773534090d2",
        "d328e6fd-9699-4a32-87a4-0851e714fd06",
        "80a45d60-eeff-4e98-b4b4-3b36e68ca934",
        "356307f0-38c7-4bf4-8aee-b35744b9510f",
        "d79f21f1-c6b7-44f9-ad0e-b07d8fac94c4",
        "464e0244-8af3-49fa-92b7-aa491dd1cde7",
    };

    /// <summary>
    /// Quests whose number of repeat conditions has changed. In an older save, all of them go on from the first one's
    /// progress.
    /// </summary>
    public static readonly IReadOnlySet<string> ConflitRepeatQuest = new HashSet<string>
    {
        "d0223bc9-5ef1-49fb-9cdd-e0bd72d790f2",
        "05a1086c-122d-4a81-ac6f-c257128d7d5a",
        "0cf4bbbb-c074-4256-a6ee-796309082f11",
        "356307f0-38c7-4bf4-8aee-b35744b9510f",
        "39b97162-c3ff-42d9-bbcb-93643703b417",
        "3d1ed951-7f23-48f7-a039-e5d030f02c68",
        "464e0244-8af3-49fa-92b7-aa491dd1cde7",
        "5adf9d69-403c-4f39-8e0a-0e22f06567eb",
        "80a45d60-eeff-4e98-b4b4-3b36e68ca934",
        "bba434fd-d63a-46c2-9155-25eb076809ed",
        "bc093c0d-4ab9-47b8-8b7a-d6196ca239e2",
        "cdb6c5a1-5ce4-4795-ad35-3dfe9e524b14",
        "d79f21f1-c6b7-44f9-ad0e-b07d8fac94c4",
        "eb437f4b-e962-431b-b661-3ec4177f5136",
    };
}
