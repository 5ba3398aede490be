CalendarScreen {}
