import { useEffect, useState } from 'react';
import { fetchStaffList } from '#pages/staff/api.ts';
import type { StaffMember } from '#pages/staff/models.ts';
import { StaffCard } from '#pages/staff/StaffCard.tsx';

export const title = '员工';

/** As the 我的 page shows it; sign in as an owner first. */
export default function StaffSamples() {
  const [staff, setStaff] = useState<StaffMember[]>([]);
  const reload = async () => {
    const answer = await fetchStaffList(1, 2);
    if (answer?.ok) setStaff(answer.data?.list ?? []);
  };
  // biome-ignore lint/correctness/useExhaustiveDependencies: once, at the start.
  useEffect(() => void reload(), []);
  return <StaffCard staff={staff} reload={reload} />;
}
